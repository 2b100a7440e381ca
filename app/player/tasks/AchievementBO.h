#pragma once

#include "gamedata/items/BagKind.h"
#include "protocol/Listener.h"
#include "tables/Table.h"

/// What an achievement pays at one of its stages.
struct AchievementAward {
    int number = 0; ///< by which it is claimed
    Award award;
    int vip = 0; ///< the VIP level that may take it
    bool taken = false;
    bool operator==(const AchievementAward&) const = default;
};

/// One stage of an achievement.
struct Achievement {
    int64_t id = 0;
    double schedule = 0; ///< done so far
    std::vector<AchievementAward> awards = {};

    /// Its name, its words, its picture and what finishes it.
    Table::Row row() const;
    bool isFinished() const;
    bool hasAwardLeft() const;
    bool operator==(const Achievement&) const = default;
};

/// The stages of one achievement, what can be taken first.
struct AchievementType {
    int64_t type = 0;
    std::string finishDate = {}; ///< "2026-07-04"; empty until all stages are finished
    std::vector<Achievement> list = {};
};

/// The achievements. The server owns them; between its answers they follow what the player does.
namespace AchievementBO {

/// The tabs of the screen.
enum Kind : int { Regular = 1, Vip = 2, Bond = 3 };

/// Applies answers and follows the news; once, at the start of the program.
void connect();

const std::vector<AchievementType>& getTypes(Kind kind);
std::string getFinishDate(int64_t type);
/// A stage by its id, if there is one.
const Achievement* find(int64_t id);
/// The types that only the server counts.
inline const std::vector<int64_t> countedByServer = {102, 103, 105, 106, 109, 204, 206};
/// Asks how far those are; for whoever opens a tab.
void getAchievement(Listener<> done);
/// Takes one award of a stage, counted from 1, and shows it.
void getReward(int64_t id, int number, Listener<> done);
/// Shows who finished an achievement first, or that nobody has.
void getTop5(int64_t type);

/// Whether something can be taken, by this lord's VIP level.
bool haveAward();
bool haveAward(Kind kind);

/// For what no news tells of: moves all stages of an achievement, or one of them, on.
void setSchedule(double count, Kind kind, int64_t type, int64_t id = 0);

} // namespace AchievementBO
