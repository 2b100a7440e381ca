#pragma once

/// Time stands still at eight in the morning, wherever the tests run, and passes by hand from then on. Each
/// test has a day of its own.
void beginMorning();
