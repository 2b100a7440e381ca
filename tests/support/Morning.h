#pragma once

/// Time stands still at eight in the morning, wherever the tests run, and passes by hand from then on. It is
/// the same day for each test: chance hangs on the time, and must not on what ran before.
void beginMorning();
