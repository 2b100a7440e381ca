#pragma once

#ifdef __SANITIZE_ADDRESS__
#include <sanitizer/lsan_interface.h>
#endif

/// While it lives, memory that is never given back isn't reported: some libraries of the system keep theirs.
class LeakSuppression {
public:
#ifdef __SANITIZE_ADDRESS__
    LeakSuppression() {
        __lsan_disable();
    }
    ~LeakSuppression() {
        __lsan_enable();
    }
#else
    LeakSuppression() {}
#endif
    LeakSuppression(const LeakSuppression&) = delete;
    LeakSuppression& operator=(const LeakSuppression&) = delete;
};
