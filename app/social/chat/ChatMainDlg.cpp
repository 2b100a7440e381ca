#include "social/chat/ChatMainDlg.h"

#include "engine/pictures/Sprite.h"
#include "engine/world/Action.h"
#include "engine/world/Screen.h"
#include "gamedata/Lord.h"
#include "kit/Follow.h"
#include "kit/MultiPageView.h"
#include "kit/Place.h"
#include "kit/RedDot.h"
#include "kit/buttons/Button.h"
#include "shell/Global.h"
#include "shell/ManagerSound.h"
#include "shell/Session.h"
#include "social/chat/ChatPage.h"
#include "tables/Texts.h"

#include <algorithm>

namespace {

constexpr Size Panel = {560, 640};
constexpr Rect Page = {14, 14, 486, 562};
constexpr double EdgeWidth = 50;
/// The panel never stands quite free of the screen's edge.
constexpr double Held = 5;

constexpr size_t PrivatePage = 1;

Vec2 outOfSight() {
    return {-Panel.width / 2, Screen::size().height / 2};
}

} // namespace

ChatMainDlg::ChatMainDlg(ChatDM::Channel channel, std::function<void()> closed)
    : BaseDialog("dlg_bg_12.png", {.alpha = 0, .position = outOfSight()})
    , channels_({ChatDM::TYPE_WORLD, ChatDM::TYPE_PRIVATE}) {
    std::vector<std::string> captions = {text("ChatText", 1), text("ChatText", 2)};
    if (session<Lord>().partyId > 0) {
        channels_.push_back(ChatDM::TYPE_GANG);
        captions.push_back(text("ChatText", 3));
    }
    auto fill = [this](Node* page, size_t index) {
        // The panel may go while the dialog with a player's name is still open.
        Listener<const ChatPlayer&> talk{this, [this](const ChatPlayer& player) { talkTo(player); }};
        auto sent = [this] {
            for (const auto& [channel, each] : pages_) each->clearInput();
        };
        pages_[channels_[index]] = page->add<ChatPage>(page->size(), channels_[index], talk, sent);
    };
    tabs_ = bg()->add<MultiPageView>(Page, captions, fill);
    tabs_->setPageIndex(channel == ChatDM::TYPE_PRIVATE ? PrivatePage : 0);
    auto privateNews = [this] { return std::pair(tabs_->getPageIndex(), ChatDM::haveNewPrivate()); };
    follow(this, privateNews, [this](const auto& news) {
        bool seen = news.first == PrivatePage;
        if (seen) ChatDM::lookedAtPrivate();
        setRedDot(tabs_->getTab(PrivatePage), news.second && !seen);
    });
    addEnds();
    addEdge(std::move(closed));

    addEventListener("drag", [this](Event& event) { setOffset(event.data.toReal()); });
    addEventListener("open", [this](Event&) { open(); });
}

/// On nearly square screens the panel goes on above and below.
void ChatMainDlg::addEnds() {
    constexpr double Row = 4;
    double room = (Screen::size().height - Panel.height) / 2;
    if (room <= 0) return;
    for (bool top : {true, false}) {
        auto* end = bg()->add<Sprite>(commonImage("dlg_bg_12.png"));
        end->setCrop({0, top ? 0 : Panel.height - Row, Panel.width, Row});
        end->setScale(1, room / Row);
        place(end, {Panel.width / 2, top ? Panel.height : 0}, top ? Bottom : Top);
    }
}

/// The finger takes the panel at its right edge and pushes it back.
void ChatMainDlg::addEdge(std::function<void()> closed) {
    auto* edge = place(bg()->add<Node>(), {Panel.width - EdgeWidth, 0});
    edge->setSize({EdgeWidth, Panel.height});
    edge->onTouch([this, closed](const Touch& touch) {
        if (touch.phase == TouchPhase::Moved) setOffset(touch.point.x);
        if (touch.phase != TouchPhase::Ended && touch.phase != TouchPhase::Cancelled) return true;
        ManagerSound::playSound("ui_cancel_return");
        if (closed) closed();
        startCloseDialog();
        return true;
    });
}

/// So far the panel reaches into the screen.
void ChatMainDlg::setOffset(double offset) {
    bg()->setPosition(outOfSight() + Vec2{std::clamp(offset, 0.0, Panel.width - Held), 0});
}

void ChatMainDlg::open() {
    Vec2 there = outOfSight() + Vec2{Panel.width - Held, 0};
    bg()->run(sequence({moveTo(0.15, there, Ease::QuadOut), call([this] { onShowEnd(); })}));
}

void ChatMainDlg::onShowEnd() {
    poll();
}

void ChatMainDlg::poll() {
    constexpr double Pause = 30;
    int64_t next = ChatDM::getNextRefresh();
    after(static_cast<double>(next), [this, first = next == 0] {
        // The first time goes on whatever becomes of it.
        TimerId again = first ? after(Pause, [this] { poll(); }) : 0;
        ChatDM::asynGetChatList({this, [this, again] {
                                     stopTimer(again);
                                     poll();
                                 }});
    });
}

void ChatMainDlg::talkTo(const ChatPlayer& player) {
    ChatDM::setSendTo(player);
    tabs_->setPageIndex(PrivatePage);
}
