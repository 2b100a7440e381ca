#pragma once

/// What the rules beneath the screens take.
struct RuleFigures {
    double heroes;  ///< milliseconds for valuing every hero there is, at his best and in a lineup
    double batches; ///< seconds for a thousand batches of ten requests, client and server together
};
/// With the game prepared, which afterwards talks to nobody.
RuleFigures measureRules();
