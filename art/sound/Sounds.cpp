#include "art/Jobs.h"
#include "art/sound/Mp3.h"
#include "art/sound/Score.h"

#include <algorithm>
#include <filesystem>

namespace {
void play(Jobs& jobs, const std::string& folder, const std::vector<Piece>& pieces) {
    for (const Piece& piece : pieces) {
        std::string file = folder + piece.name + ".mp3";
        jobs.files(
            {file}, [=](const std::string& out) { saveMp3(out + file, perform(piece)); }, piece.text);
    }
}

const Family sounds(__FILE__, [](Jobs& jobs) {
    std::vector<std::filesystem::path> scores;
    for (auto& entry : std::filesystem::directory_iterator(jobs.resources() + "/scores"))
        scores.push_back(entry.path());
    std::sort(scores.begin(), scores.end());
    for (auto& score : scores)
        play(jobs, score.stem() == "music" ? "music/" : "sound/", readScore(score.string()));
});
} // namespace
