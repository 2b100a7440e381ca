#pragma once

#include "engine/services/Value.h"
#include "gamedata/Lord.h"

/// Changes the player's account and tells whoever shows it. What it holds is read from `session<Lord>()`, and
/// fields without an operation here are set there.
///
/// A refused change gives false and leaves everything as it was.
namespace UserInfo {

/// Seconds for a point to grow back.
inline constexpr int POWER_RECOVERY_TIME = 360;
inline constexpr int SKILLUPGRADE_RECOVERY_TIME = 300;
inline constexpr int VIGOR_RECOVERY_TIME = 1800;

/// Applies answers and follows the VIP level; once, at the start of the program.
void connect();

void setVIP(int level);

/// Amounts are never negative; a cost above the balance is refused.
bool addCoin(double amount);
bool reduceCoin(double amount);
bool addIngot(double amount);
bool reduceIngot(double amount);
bool addPartyCoin(double amount);
bool reducePartyCoin(double amount);
bool addArenaCoin(double amount);
bool reduceArenaCoin(double amount);
bool addTowerCoin(double amount);
bool reduceTowerCoin(double amount);

/// Carries whole levels over; each gives power. Returns the levels gained.
int addExp(int64_t exp);

int64_t getPower();
/// With `beyondCap` for rewards and purchases.
bool addPower(int64_t points, bool beyondCap);
bool reducePower(int64_t points);
/// "00:05:59" until the next point; empty when full.
std::string getPowerTime();
/// Seconds until all are back; 0 when full.
int64_t getPowerTotalTime();

int64_t getSkillPoint();
bool addSkillPoint(int64_t points, bool beyondCap);
/// As the server counts them, with the seconds until the next if it tells.
void updateSkillPoint(int64_t points, std::optional<int64_t> seconds);
std::string getSkillPointTime();
/// The same for a reminder: reckoned from the seconds that the server told with the lord.
int64_t getSkillPointTotalTime();

/// Tells the analytics service what this lord did.
void report(std::string_view event, std::initializer_list<Value::Field> details);

} // namespace UserInfo
