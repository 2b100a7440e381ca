#pragma once

#include "gamedata/items/BagKind.h"
#include "protocol/Listener.h"

#include <vector>

/// A place on the month's board.
struct SignInSlot {
    enum State : int {
        CanDouble = 1, ///< signed today, below the VIP level that doubles it; that level was reached since
        Later = 3,
        CanSign = 4,
        Signed = 5,
    };
    int day = 0; ///< the n-th signing of the month
    Award award = {};
    int vip = 0; ///< the level that gets it twice; 0: nobody
    State state = Later;
    bool operator==(const SignInSlot&) const = default;
};

/// The monthly sign-in: one reward a day, in the order of the board, whatever the date.
namespace SignInHelper {

/// Applies answers; once, at the start of the program.
void connect();

int getMonth();
std::vector<SignInSlot> getSlots();
/// How often the player has signed this month.
int getSignCount();
bool canSignToday();

/// Signs, or takes what is missing, and shows it; else says why not.
void asynSign(int day, Listener<> done);

} // namespace SignInHelper
