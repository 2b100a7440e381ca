#pragma once

// All that a painter needs. A family of pictures is a file like this one:
//
//     #include "art/Art.h"
//
//     namespace {
//     const Family lamps(__FILE__, [](Jobs& jobs) {
//         jobs.picture("image/common/lamp", 64, 64, [](Canvas& c) {
//             Path bowl = Path().circle(32, 32, 24);
//             c.shadow(bowl);
//             c.fill(bowl, Paint::hide(palette::amber));
//             kit::goldLine(c, bowl);
//             c.text("灯", 32, 32, {.size = 30});
//         });
//     });
//     } // namespace
//
// See it:  art res build/res --only 'image/common/lamp*'
//          art res build/res --sheet 'image/common/lamp*' sheet.png
#include "art/Atlas.h"  // frames into one picture, skeletons
#include "art/Canvas.h" // drawing
#include "art/Colour.h" // the palette
#include "art/Jobs.h"   // which pictures there are
#include "art/Kit.h"    // wood, paper, gold, seals, clouds, ridges, roofs, flames
#include "art/Path.h"   // outlines, writing
#include "art/Random.h"
