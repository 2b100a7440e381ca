#pragma once

/// Steps the loop until all exchanges have called back.
void finishExchanges();
