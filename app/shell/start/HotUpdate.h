#pragma once

#include "engine/services/Value.h"

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

/// Brings tables, texts, settings, pictures and sounds up to date from the channel's download root.
///
/// The server's "ver.manifest" is a version text. When it differs from ours, its "cache.manifest" lists the
/// files, as a table literal or as JSON:
/// `{"ver":"1.2.0","stage":[{"name":"res/tables/s_vip.json","code":"..."}]}`. A file without a code is taken as
/// it comes. Changed files are fetched beside their places, and only when all are there and right are they
/// moved in. A move that was cut short is finished by the next start, so the game runs on the old files or on
/// the new, never on a mixture. Whatever a server sent or a disk spoilt, the next good update still arrives.
class HotUpdate : public std::enable_shared_from_this<HotUpdate> {
public:
    enum class Result { NothingNew, Updated, Failed };

    /// Before `start`: who wants to know.
    std::function<void(const std::string& text)> onText;
    std::function<void(int file, int files)> onProgress;
    std::function<void(Result result)> onEnd;

    void start();

    /// The version of the files in use.
    static std::string localVersion();
    /// The first thing that a start of the program does.
    static void finishInterrupted();
    /// The digest that the list gives for a file with these contents.
    static std::string code(std::string_view content);

private:
    struct Entry {
        std::string name;
        std::string code;
    };
    struct FileList {
        std::string version;
        std::vector<Entry> entries;

        /// Empty for a file that isn't listed, or has none.
        std::string codeOf(const std::string& name) const;
    };

    static std::optional<FileList> readList(const std::optional<std::string>& text);
    static bool holds(const std::string& path, const Entry& entry);
    /// Lets the next start look at every file, and fetch those that aren't right.
    static void distrust(const std::string& damaged);

    void request(const std::string& name, void (HotUpdate::*then)(const std::string& body));
    /// For a server that publishes nothing: the files of another one aren't for it.
    void goBack();
    void takeVersion(const std::string& body);
    void takeList(const std::string& body);
    void nextFile();
    void takeFile(const std::string& body);
    void apply();
    void end(Result result, const std::string& text);

    std::string version_;
    FileList list_;
    std::vector<Entry> wanted_;
    std::vector<std::string> staged_;
    size_t fileNumber_ = 0;
};
