#pragma once

#include "protocol/Listener.h"

#include <string>
#include <vector>

/// A lord on a board of the hall of fame.
struct FameRank {
    int64_t lordId = 0;
    std::string lordName = {};
    int lordIcon = 0;
    int lordLevel = 0;
    double fightValue = 0;
    int praise = 0; ///< how often others praised this lord
    std::string message = {};
};

/// The hall of fame: the first of the server by fight power and by level. Praising them pays.
namespace FameRankBo {

/// Applies answers; once, at the start of the program.
void connect();

enum Board : int { RANK_FIGHT = 1, RANK_LEVEL = 2 };
inline constexpr int praiseAward = 5000; ///< coins

const std::vector<FameRank>& getTop(Board board);
bool isInRank(Board board);
int getPraiseCount(); ///< praises that the player has left today
bool canPraise();
int getMyPraise(Board board);
const std::string& getMyMessage(Board board);
/// "下次刷新时间:10点"
std::string getRefreshTime();
/// Asks who stands in the hall now, without covering the screen. `PraiseFameEvent` tells that the answer is
/// there.
void renewTop();

/// `done` gets the lord's place, from 1; 0: not on the board any more.
void asynPraise(Board board, int64_t lordId, Listener<int> done);
/// Says what is wrong with a signature, or sets it and then calls.
void asynSetMessage(Board board, const std::string& message, Listener<> done);
/// Signatures for whom none comes to mind; after the last, from 0, the first comes again.
std::string getRandomMessage(int number);

void fameRankAll(Listener<> done);
const std::vector<FameRank>& getAll(Board board);
/// A lord's place among all, from 1; 0: none.
int getRank(Board board, int64_t lordId);
/// The player's own.
int getMyRank(Board board);
double getMyFightValue();
/// Shows a listed lord's lineup.
void getHeros(Board board, int64_t lordId);

} // namespace FameRankBo
