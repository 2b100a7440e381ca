#pragma once

/// What a cornucopia costs and returns, by VIP level.
namespace JuBaoPenDM {

struct Pot {
    double cost = 0; ///< both in ingots
    double award = 0;
};
/// An empty one for levels that can't buy any.
Pot getByVip(int vip);

} // namespace JuBaoPenDM
