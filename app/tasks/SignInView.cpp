#include "tasks/SignInView.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "engine/world/Action.h"
#include "kit/Effect.h"
#include "kit/Follow.h"
#include "kit/Hue.h"
#include "kit/Place.h"
#include "kit/RedDot.h"
#include "kit/buttons/MenuButton.h"
#include "kit/dialogs/RuleDescDlg.h"
#include "kit/icons/ItemView.h"
#include "kit/lists/CardList.h"
#include "shell/Global.h"
#include "shell/NotificationData.h"
#include "tables/Texts.h"

namespace {

constexpr size_t PerRow = 5;
constexpr double RowHeight = 196;
constexpr double HeaderHeight = 46;
constexpr Rect Board = {UIView::Inside.x + 18, UIView::Inside.y, 880, UIView::Inside.height - HeaderHeight};
constexpr double HeaderY = UIView::Inside.y + UIView::Inside.height - HeaderHeight / 2 + 2;
constexpr EffectName Today = {"today_qd_mc", "ui_signin"};

const char* frameOf(SignInSlot::State state) {
    switch (state) {
    case SignInSlot::CanSign: return "info_bg_61.png";
    case SignInSlot::Later: return "info_bg_60.png";
    default: return "info_bg_59.png";
    }
}

} // namespace

SignInView::SignInView()
    : UIView("SignInView") {
    addTitleView();
    addHeader();
    list_ = getPanel()->add<CardList<SignInSlot>>(
        Board, PerRow, RowHeight, [this](Node* card, const SignInSlot& slot) { drawSlot(card, slot); });
    list_->whenTapped([this](const SignInSlot& slot) { sign(slot); });
    list_->createSlider();
    list_->addShades();
    follow(this, SignInHelper::getMonth, [this](int month) { showMonth(month); });
    NotificationData::bindUpdate(this, ReloadedEvent, [this] {
        next_ = SignInHelper::getSignCount() + 1;
        list_->renew();
    });
    follow(this, SignInHelper::getSlots, [this](const std::vector<SignInSlot>& slots) {
        list_->refill(slots);
        stamped_ = 0;
        count_->setText(text("SignInText", 21) + " " + std::to_string(SignInHelper::getSignCount()) + " " +
                        text("SignInText", 22));
    });
}

void SignInView::addHeader() {
    count_ = getPanel()->add<Label>("", FONTS_SIZE_SMALL, textColor("SignInText", 21));
    place(count_, {Board.x + 8, HeaderY}, Left);
    auto showRules = [] { make<RuleDescDlg>(text("SignInText", 24))->open(); };
    auto* rules = getPanel()->add<MenuButton>("btn_1", showRules, coloredText("SignInText", 23));
    place(rules, {Board.x + Board.width - 70, HeaderY})->setScale(0.8);
}

void SignInView::showMonth(int month) {
    constexpr int January = 4;
    setTitleText(text("SignInText", January - 1 + month) + text("SignInText", 16), textColor("SignInText", 16));
    next_ = SignInHelper::getSignCount() + 1;
    list_->fill(SignInHelper::getSlots());
    size_t rows = (list_->things().size() + PerRow - 1) / PerRow;
    size_t row = static_cast<size_t>(next_ - 1) / PerRow;
    // The next slot's row stands in the middle, or the last ones at the foot.
    double middle = (static_cast<double>(row) + 0.5) * RowHeight - Board.height / 2;
    list_->scrollTo(row + 2 >= rows ? static_cast<double>(rows) * RowHeight : middle);
}

void SignInView::drawSlot(Node* card, const SignInSlot& slot) {
    auto* frame = place(card->add<Sprite>(commonImage(frameOf(slot.state))), middleOf(card));
    Vec2 heart = middleOf(frame) - Vec2{0, 14};
    double header = frame->size().height - 21;
    place(frame->add<Label>(std::to_string(slot.day), FONTS_SIZE_TINY, Hue::Cream), {heart.x, header}, Center);
    if (slot.day == next_) {
        place(frame->add<Sprite>(commonImage("info_bg_87.png")), heart)->setScale(0.8);
        auto* light = place(frame->add<Sprite>(commonImage("light_2.png")), heart);
        // On paper only a strong colour shines.
        light->setColor({255, 120, 20});
        light->setScale(1.15);
        light->run(repeatForever(rotateBy(2, 360)));
    }
    auto* item = place(frame->add<ItemView>(slot.award), heart);
    item->setScale(0.88);
    item->extendItemViewToShowTipInfo();
    if (slot.vip > 0) {
        std::string ribbon = "sign/vip/" + std::to_string(slot.vip) + ".png";
        place(frame->add<Sprite>(commonImage(ribbon)), {0, frame->size().height}, UpperLeft);
    }
    if (slot.state == SignInSlot::Signed) {
        place(frame->add<Sprite>(commonImage("info_bg_58.png")), middleOf(frame));
        auto* tick = place(frame->add<Sprite>(commonImage("chose_3.png")), heart + Vec2{40, -20});
        if (slot.day == stamped_) {
            tick->setScale(2);
            tick->run(scaleTo(0.1, 1));
        }
    }
    if (slot.state == SignInSlot::CanDouble) {
        place(frame->add<Sprite>(commonImage("label_sign_1.png")), {heart.x, 26});
        setRedDot(frame, true);
    }
    if (slot.state == SignInSlot::CanSign) addLoop(frame, middleOf(frame), Today);
}

void SignInView::sign(const SignInSlot& slot) {
    SignInHelper::asynSign(slot.day, {this, [this, day = slot.day] { stamped_ = day; }});
}
