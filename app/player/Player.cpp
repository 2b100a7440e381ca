#include "player/Player.h"

#include "player/BagBO.h"
#include "player/SystemDM.h"
#include "player/UserBO.h"
#include "player/UserInfo.h"

void Player::connect() {
    UserInfo::connect();
    BagBO::connect();
    UserBO::connect();
    SystemDM::connect();
}
