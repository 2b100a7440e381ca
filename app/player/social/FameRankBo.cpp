#include "player/social/FameRankBo.h"

#include "gamedata/Lord.h"
#include "gamedata/LordDM.h"
#include "gamedata/Within.h"
#include "gamedata/WordsDM.h"
#include "player/BagBO.h"
#include "protocol/ManagerData.h"
#include "protocol/requests/ArenaRequests.h"
#include "protocol/requests/ManagerRequest.h"
#include "protocol/requests/SocialRequests.h"
#include "shell/Doors.h"
#include "shell/ManagerTimer.h"
#include "shell/NotificationData.h"
#include "shell/Session.h"
#include "shell/phone/TKGame.h"
#include "tables/Texts.h"

#include <algorithm>
#include <array>

namespace {

using FameRankBo::Board;

struct Ranking {
    std::vector<FameRank> top; ///< the six who stand in the hall
    std::vector<FameRank> all;
    int myPraise = 0;
    std::string myMessage;
};

struct Hall {
    std::array<Ranking, 2> boards;
    int praiseCount = 0;
    double myFightValue = 0;
};

Hall& hall() {
    return session<Hall>();
}

Ranking& ranking(Board board) {
    return hall().boards[board == FameRankBo::RANK_FIGHT ? 0 : 1];
}

Board boardOf(const Request& request) {
    return request.param["type"] == FameRankBo::RANK_FIGHT ? FameRankBo::RANK_FIGHT : FameRankBo::RANK_LEVEL;
}

std::vector<FameRank> readRanks(const Value& rows) {
    std::vector<FameRank> ranks;
    for (const Value& row : rows.items())
        ranks.push_back({.lordId = row["lordId"].toInt(),
                         .lordName = row["lordName"].toText(),
                         .lordIcon = within(row["lordIcon"], 0, INT32_MAX),
                         .lordLevel = within(row["lordLevel"], 0, INT32_MAX),
                         .fightValue = amountOf(row["fightValue"]),
                         .praise = countOf(row["praise"]),
                         .message = row["message"].toText()});
    return ranks;
}

void readTop(Request& answer) {
    for (Board board : {FameRankBo::RANK_FIGHT, FameRankBo::RANK_LEVEL}) {
        ranking(board).top =
            readRanks(answer.data[board == FameRankBo::RANK_FIGHT ? "fightRank" : "levelRank"]);
        ranking(board).myPraise = countOf(answer.data["myPraise"][board - 1]);
        ranking(board).myMessage = answer.data["myMessage"][board - 1].toText();
    }
    hall().praiseCount = countOf(answer.data["praiseCount"]);
    hall().myFightValue = amountOf(answer.data["myFightValue"]);
    NotificationData::notify(PraiseFameEvent);
}

void readAll(Request& answer) {
    ranking(FameRankBo::RANK_FIGHT).all = readRanks(answer.data["fightRank"]);
    ranking(FameRankBo::RANK_LEVEL).all = readRanks(answer.data["levelRank"]);
}

/// From 1; 0: not among them.
int placeOf(const std::vector<FameRank>& ranks, int64_t lordId) {
    auto rank = std::ranges::find(ranks, lordId, &FameRank::lordId);
    return rank == ranks.end() ? 0 : static_cast<int>(rank - ranks.begin()) + 1;
}

void applyPraise(Request& praise) {
    if (!BagBO::isClaimed(praise)) return;
    int64_t lordId = praise.param["lordId"].toInt();
    hall().praiseCount = std::max(0, hall().praiseCount - 1);
    for (FameRank& rank : ranking(boardOf(praise)).top)
        if (rank.lordId == lordId) ++rank.praise;
    if (lordId == session<Lord>().lordId) ++ranking(boardOf(praise)).myPraise;
    Doors::open("Toast", fill(text("FameRankText", 12), {FameRankBo::praiseAward}));
    BagBO::addBag(BAG_KIND_COIN, 0, FameRankBo::praiseAward);
    TKGame::onEvnt("fameRankPraise", Value::record({{"uid", lordId}}));
}

void applyMessage(Request& signature) {
    Ranking& board = ranking(boardOf(signature));
    board.myMessage = signature.param["message"].toText();
    for (FameRank& rank : board.top)
        if (rank.lordId == session<Lord>().lordId) rank.message = board.myMessage;
    Doors::open("Toast", text("HomeText", 42));
}

} // namespace

void FameRankBo::connect() {
    Request::onAnswer("fameRankTop", readTop);
    Request::onAnswer("fameRankAll", readAll);
    Request::onAnswer("fameRankPraise", applyPraise);
    // Others may have risen to that lord's place, or to the player's.
    for (const char* request : {"fameRankPraise", "fameRankMessage"})
        Request::onRefusal(request, {{"fameRankTop"}});
    Request::onAnswer("fameRankMessage", applyMessage);
}

const std::vector<FameRank>& FameRankBo::getTop(Board board) {
    return ranking(board).top;
}

bool FameRankBo::isInRank(Board board) {
    return placeOf(getTop(board), session<Lord>().lordId) > 0;
}

int FameRankBo::getPraiseCount() {
    return hall().praiseCount;
}

bool FameRankBo::canPraise() {
    return LordDM::isOpen(MODULE_FRAME) && hall().praiseCount > 0;
}

int FameRankBo::getMyPraise(Board board) {
    return ranking(board).myPraise;
}

const std::string& FameRankBo::getMyMessage(Board board) {
    return ranking(board).myMessage;
}

std::string FameRankBo::getRefreshTime() {
    // Every second hour from 8 to 22, and at midnight.
    int hour = ManagerTimer::getDate().hour;
    int next = hour < 8 ? 8 : hour < 22 ? hour / 2 * 2 + 2 : 0;
    return fill(text("FameRankText", 15), {next});
}

void FameRankBo::renewTop() {
    ManagerRequest::send(
        {}, {{"fameRankTop"}}, [](int64_t) {}, false);
}

void FameRankBo::asynPraise(Board board, int64_t lordId, Listener<int> done) {
    if (hall().praiseCount <= 0) return void(Doors::open("Toast", text("FameRankText", 6)));
    auto praised = [=] {
        bool counted = ManagerData::getCacheData("fameRankPraise").granted();
        if (counted) done(placeOf(getTop(board), lordId));
    };
    ManagerRequest::requestFameRankPraise(praised, board, lordId);
}

void FameRankBo::asynSetMessage(Board board, const std::string& message, Listener<> done) {
    constexpr size_t Limit = 30; // bytes: ten Chinese characters
    std::string words = message;
    std::erase(words, ' ');
    if (words == getMyMessage(board)) return done();
    if (WordsDM::hasSensitiveWords(words)) return void(Doors::open("Toast", text("FameRankText", 7)));
    if (words.size() > Limit)
        return void(Doors::open("Toast", fill(text("FameRankText", 8), {Limit / 3, Limit})));
    ManagerRequest::requestFameRankMessage(done, board, words);
}

std::string FameRankBo::getRandomMessage(int number) {
    const Value& messages = textEntry("FameRankText", "messages");
    return messages[static_cast<size_t>(number) % std::max<size_t>(1, messages.size())].text();
}

void FameRankBo::fameRankAll(Listener<> done) {
    ManagerRequest::requestFameRankAll(done);
}

const std::vector<FameRank>& FameRankBo::getAll(Board board) {
    return ranking(board).all;
}

int FameRankBo::getRank(Board board, int64_t lordId) {
    return placeOf(getAll(board), lordId);
}

int FameRankBo::getMyRank(Board board) {
    return getRank(board, session<Lord>().lordId);
}

double FameRankBo::getMyFightValue() {
    return hall().myFightValue;
}

void FameRankBo::getHeros(Board board, int64_t lordId) {
    Value found = Value::record({{"board", board}, {"lordId", lordId}});
    ManagerRequest::requestGetRivalHeros([found] { Doors::open("FameRankRivalDlg", found); }, lordId, 0);
}
