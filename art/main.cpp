/*
 * Command line of the picture generator: it sorts the arguments into one of a few modes by their
 * number and the flag in a fixed place, then hands the work to the job and film functions. In
 * sheet mode it afterwards collects the matching pictures from the output folder and lays them out
 * in rows on one canvas. The exit code is 0 for success, 1 for failed jobs or an exception and 2
 * for wrong usage.
 */
#include "art/Art.h"
#include "art/Film.h"

#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <fnmatch.h>

namespace {
// Matching pictures side by side with their names, each half on grey and half on the game's own ground.
void sheet(const std::string& folder, const std::string& pattern, const std::string& target) {
    constexpr int Width = 1500, Largest = 340, Label = 18, Gap = 10;
    struct Cell {
        std::string name;
        Canvas picture;
        double scale;
    };
    std::vector<std::string> names;
    for (auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
        std::string name = std::filesystem::relative(entry.path(), folder).string();
        std::string ending = entry.path().extension().string();
        bool picture = ending == ".png" || ending == ".jpg" || ending == ".ccz";
        // The pattern is matched against the path relative to folder. With flags 0 a star also
        // crosses slashes, so "*.png" finds pictures in subfolders too.
        if (entry.is_regular_file() && picture && fnmatch(pattern.c_str(), name.c_str(), 0) == 0)
            names.push_back(name);
    }
    // Directory iteration has no fixed order; sorting keeps sheets comparable between runs.
    std::sort(names.begin(), names.end());
    std::vector<Cell> cells;
    std::vector<Point> places;
    double x = Gap, y = Gap, row = 0;
    for (auto& name : names) {
        Canvas picture = Canvas::load(folder + "/" + name);
        // Up to three pictures may use the full 1480 units, more get 340 each, and none is
        // enlarged. Among six, one with a longer side of 680 is halved.
        double scale = std::min(1.0, double(names.size() > 3 ? Largest : Width - 2 * Gap) /
                                         std::max(picture.width(), picture.height()));
        double w = std::max(picture.width() * scale, 76.0), h = picture.height() * scale + Label;
        // Starts a new row below the tallest cell of the last one.
        if (x + w + Gap > Width) x = Gap, y += row + Gap, row = 0;
        places.push_back({x, y});
        x += w + Gap, row = std::max(row, h);
        cells.push_back({name, std::move(picture), scale});
    }
    Canvas c(Width, int(y + row + Gap));
    c.fill(c.whole(), rgb(0x2b2b2b));
    for (size_t i = 0; i < cells.size(); i++) {
        auto& [name, picture, scale] = cells[i];
        double w = picture.width() * scale, h = picture.height() * scale, X = places[i].x, Y = places[i].y;
        c.fill(Path().rect(X, Y, w / 2, h), rgb(0x808080));
        c.fill(Path().rect(X + w / 2, Y, w - w / 2, h), Paint::wood());
        c.draw(picture, X, Y, scale);
        std::string label = std::filesystem::path(name).stem().string();
        Path letters = Path::text(label, 12, false);
        Box box = letters.bounds();
        // Long names are squeezed sideways to the cell's width. The inner max avoids dividing by
        // zero when a name has no outline.
        double fit = std::min(1.0, std::max(w, 76.0) / std::max(1.0, box.w));
        c.fill(letters.scaled(fit, 1).moved(X + box.w * fit / 2, Y + h + Label / 2.0), palette::white);
    }
    c.save(std::filesystem::absolute(target).string());
}
} // namespace

int main(int count, char** words) {
    std::vector<std::string> args(words + 1, words + count);
    bool only = args.size() == 4 && args[2] == "--only", look = args.size() == 5 && args[2] == "--sheet";
    bool moving = args.size() == 5 && args[2] == "--film";
    bool list = args.size() == 2 && args[1] == "--list";
    if (args.size() != 2 && !only && !look && !moving) {
        std::fprintf(stderr,
                     "art RES OUT                          draw what has changed\n"
                     "art RES --list                       tell which files there are and how large\n"
                     "art RES OUT --only PATTERN           ... of the matching pictures\n"
                     "art RES OUT --sheet PATTERN FILE.png ... and show them on one sheet\n"
                     "art RES OUT --film SET:MOVE FILE.png show movements of animation sets as strips\n");
        return 2;
    }
    try {
        if (list) return listJobs(args[0]), 0;
        if (moving) return film(args[1], args[3], std::filesystem::absolute(args[4]).string()), 0;
        // Both --only and --sheet have their pattern in args[3]; an empty one stands for a plain
        // run. The sheet is made even if this returns false.
        bool good = runJobs(args[0], args[1], args.size() > 3 ? args[3] : "");
        if (look) sheet(args[1], args[3], args[4]);
        return good ? 0 : 1;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "art: %s\n", error.what());
        return 1;
    }
}
