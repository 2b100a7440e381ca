#pragma once
#include "art/Canvas.h"

#include <functional>
#include <string>
#include <string_view>
#include <vector>

// The list of what is to be drawn. A family of pictures is one source file with a
//     const Family buttons(__FILE__, [](Jobs& jobs) { jobs.picture("image/common/btn_1_normal", 138, 56, draw);
//     });
// Its pictures are drawn again when this file, or one that it includes, has changed. Listing must be quick:
// the drawing belongs into the functions, which run on all cores at once.
class Jobs {
public:
    explicit Jobs(std::string resources)
        : resources_(std::move(resources)) {}

    // One picture of a fixed size; without an ending it is a .png. `inputs`: whatever else the picture depends
    // on, as text (say, a row of a table).
    void picture(const std::string& path, int width, int height, std::function<void(Canvas&)> draw,
                 const std::string& inputs = "");
    // Files that are made together, such as an animation set; `make` gets the output folder, ending in '/'.
    void files(std::vector<std::string> paths, std::function<void(const std::string& folder)> make,
               const std::string& inputs = "");

    const std::string& resources() const { return resources_; } // folder of what is written by hand

    struct Job {
        std::vector<std::string> paths;
        std::function<void(const std::string&)> make;
        std::string hash;
        long cost;
        int width = 0, height = 0; // of a single picture
    };
    std::vector<Job> take(const std::string& sourceHash); // all since the last call

private:
    std::string resources_;
    std::vector<Job> jobs_;
};

class Family {
public:
    Family(const char* file, void (*list)(Jobs&));

    static const std::vector<const Family*>& all();
    void list(Jobs& jobs) const;    // what goes wrong is told with the name of the file
    std::string sourceHash() const; // of its file and all that it uses

private:
    std::string file_;
    void (*list_)(Jobs&);
};

struct SourceFile {
    std::string_view name, hash, includes; // the names of these, each with a blank behind
};
const std::vector<SourceFile>& sourceFiles();

// Writes a line for each file: its path, and width and height where they are fixed.
void listJobs(const std::string& resources);

// Draws what has changed among the files that match `only` (a shell pattern; empty: all). False when one
// failed.
bool runJobs(const std::string& resources, const std::string& out, const std::string& only);
