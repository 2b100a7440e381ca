#include "kit/MultiPageView.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "engine/world/Action.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/text/KeepApart.h"
#include "shell/Global.h"

namespace {

struct Look {
    const char* family;
    double pitch;
};
constexpr Look looks[] = {{"btn_page_h", 140}, {"btn_page_h_2", 93}, {"btn_page", 99}};
constexpr Color ChosenColor = {72, 52, 41};
constexpr Color OtherColor = {207, 161, 99};

/// Tabs above the pages start at their left edge, upright ones at their top. An unchosen one hides its foot.
Ref<Button> makeTab(MultiPageView::Style style, Size pages, size_t index, const std::string& caption,
                    bool chosen) {
    const Look& look = looks[style];
    auto tab = make<MenuButton>(look.family + std::string(chosen ? "_selected.png" : "_normal.png"));
    Size size = tab->size();
    double before = look.pitch * static_cast<double>(index);
    if (style == MultiPageView::VIEW_STYLE_VERTICAL) {
        tab->setPosition(-size.width / 2, pages.height - size.height / 2 - before);
        return tab;
    }
    tab->setPosition(size.width / 2 + before, pages.height + (chosen ? 26 : 23));
    tab->setLabel(caption, chosen ? ChosenColor : OtherColor);
    tab->label()->setFontSize(chosen ? FONTS_SIZE_MEDIUM : FONTS_SIZE_SMALL);
    return tab;
}

} // namespace

MultiPageView::MultiPageView(Rect place, Fill fill)
    : fill_(std::move(fill)) {
    setPosition(place.x, place.y);
    setSize({place.width, place.height});
}

MultiPageView::MultiPageView(Rect place, const std::vector<std::string>& captions, Fill fill, Style style)
    : MultiPageView(place, std::move(fill)) {
    auto tab = [&](size_t index, bool chosen) {
        return makeTab(style, size(), index, captions[index], chosen);
    };
    style == VIEW_STYLE_SLIDE ? addSwitch(captions) : addTabs(captions.size(), tab);
}

MultiPageView::MultiPageView(Rect place, size_t count, const MakeTab& makeTab, Fill fill)
    : MultiPageView(place, std::move(fill)) {
    addTabs(count, makeTab);
}

void MultiPageView::addTabs(size_t count, const MakeTab& makeTab) {
    for (size_t i = 0; i < count; ++i) {
        Ref<Button> chosen = makeTab(i, true), other = makeTab(i, false);
        // Tabs further left lie over their neighbours, the chosen one over all.
        int left = static_cast<int>(count - i);
        addChild(chosen, static_cast<int>(count) + left);
        addChild(other, left);
        if (other) other->whenTapped([this, i] { choose(i); });
        tabs_.push_back({chosen.get(), other.get()});
    }
    showTabs();
}

void MultiPageView::addSwitch(const std::vector<std::string>& titles) {
    constexpr int OverKnob = 10;
    tabs_.resize(2);
    auto* track = add<MenuButton>("info_bg_113.png", [this] {
        if (!switch_.sliding) choose(1 - current_);
    });
    switch_.track = place(track, {size().width / 2, size().height + track->size().height / 2});
    switch_.knob = track->add<Sprite>(commonImage("info_bg_114.png"));
    for (size_t i = 0; i < tabs_.size(); ++i) {
        auto* title = place(track->add<Sprite>(titles[i]), stop(i));
        title->setZ(OverKnob);
        switch_.titles.push_back(title);
    }
    showSwitch(false);
}

/// Where the knob lies for a page, and its title.
Vec2 MultiPageView::stop(size_t index) const {
    constexpr double Rim = 2;
    Size track = switch_.track->size();
    double knob = switch_.knob->size().width;
    return {Rim + knob / 2 + static_cast<double>(index) * (track.width - 2 * Rim - knob), track.height / 2};
}

void MultiPageView::showSwitch(bool animated) {
    constexpr double Growing = 0.12, Sliding = 0.15, Aside = 0.8;
    // A change that is refused leaves the knob where it was.
    switch_.knob->stopAllActions();
    for (size_t i = 0; i < switch_.titles.size(); ++i) {
        switch_.titles[i]->stopAllActions();
        double scale = i == current_ ? 1 : Aside;
        if (animated && i == current_)
            switch_.titles[i]->run(scaleTo(Growing, scale));
        else
            switch_.titles[i]->setScale(scale);
    }
    switch_.sliding = animated;
    if (!animated) return void(place(switch_.knob, stop(current_), Center));
    switch_.knob->run(sequence({moveTo(Sliding, stop(current_)), call([this] { switch_.sliding = false; })}));
}

Button* MultiPageView::getTab(size_t index) const {
    if (switch_.track) return switch_.track;
    return index == current_ ? tabs_[index].chosen : tabs_[index].other;
}

void MultiPageView::choose(size_t index) {
    setPageIndex(index, true);
    if (auto changed = changed_) changed(index);
}

void MultiPageView::setPageIndex(size_t index, bool animate) {
    if (index >= tabs_.size()) return;
    current_ = index;
    if (!tabs_[index].page) {
        Node* page = tabs_[index].page = add<Node>();
        page->setSize(size());
        // Over the feet of the other tabs, under that of the chosen one.
        page->setZ(static_cast<int>(tabs_.size()));
        if (auto fill = fill_) fill(page, index);
        keepApart(page);
    }
    showTabs(animate);
    for (size_t i = 0; i < tabs_.size(); ++i)
        if (tabs_[i].page) tabs_[i].page->setVisible(i == current_);
}

void MultiPageView::showTabs(bool animate) {
    if (switch_.track) return showSwitch(animate);
    for (size_t i = 0; i < tabs_.size(); ++i) {
        if (tabs_[i].chosen) tabs_[i].chosen->setVisible(i == current_);
        if (tabs_[i].other) tabs_[i].other->setVisible(i != current_);
    }
}
