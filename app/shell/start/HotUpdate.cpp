#include "shell/start/HotUpdate.h"

#include "engine/services/Cipher.h"
#include "engine/services/Files.h"
#include "engine/services/Http.h"
#include "engine/services/Log.h"
#include "engine/world/Loop.h"
#include "shell/phone/GameService.h"
#include "shell/start/GameConfig.h"
#include "shell/start/TableLiteral.h"
#include "tables/Texts.h"

#include <algorithm>
#include <cctype>

namespace {

constexpr const char* VersionFile = "ver.manifest";
constexpr const char* ListFile = "cache.manifest";
constexpr const char* ShippedVersion = "1.0.0";
/// While it exists, files are being moved in: `{"version":text,"files":[name,...]}`.
constexpr const char* JournalFile = "install.manifest";
constexpr const char* Staged = ".upd";

std::string cacheDir() {
    return Files::cacheFolder() + "cache/";
}

/// Our own copy, or the one that ships.
std::optional<std::string> readManifest(const char* name) {
    auto own = Files::read(cacheDir() + name);
    return own ? own : Files::read(name);
}

/// A name comes from a server and becomes a path: it must stay inside the cache folder and off our own files.
bool isSafeName(const std::string& name) {
    if (name.empty() || name.front() == '/' || name.back() == '/') return false;
    for (const char* own : {VersionFile, ListFile, JournalFile})
        if (name.starts_with(own)) return false;
    if (std::any_of(name.begin(), name.end(), [](unsigned char c) { return c < 32 || c == '\\' || c == ':'; }))
        return false;
    std::string path = "/" + name + "/";
    for (const char* part : {"/./", "/../", ".upd/", ".upd.part/"})
        if (path.find(part) != std::string::npos) return false;
    return true;
}

// An earlier list may have left a file where a folder must be now, or a folder where a file must.

bool makeFoldersFor(const std::string& name) {
    for (size_t end = name.find('/'); end != name.npos; end = name.find('/', end + 1)) {
        std::string folder = cacheDir() + name.substr(0, end);
        if (!Files::exists(folder)) continue;
        // Should this update fail, the next one must miss the file.
        Files::remove(cacheDir() + ListFile);
        if (!Files::remove(folder)) return false;
    }
    return Files::makeFolders(cacheDir() + name.substr(0, name.rfind('/') + 1));
}

bool write(const std::string& path, std::string_view content) {
    Files::removeFolder(path);
    return Files::write(path, content);
}

bool moveIn(const std::string& path) {
    if (!Files::exists(path + Staged)) return true;
    Files::removeFolder(path);
    return Files::rename(path + Staged, path);
}

/// The line feed with which editors end a file is no part of a version.
std::string versionIn(const std::string& text) {
    return text.substr(0, text.find_last_not_of("\r\n") + 1);
}

/// Servers differ in how they write the digits.
bool isSameCode(std::string_view a, std::string_view b) {
    return std::ranges::equal(a, b, {}, tolower, tolower);
}

/// Carries a journal out. Each step may have been done before.
bool install(const Value& journal) {
    for (const Value& item : journal["files"].items())
        if (!moveIn(cacheDir() + item.text())) return false;
    return moveIn(cacheDir() + ListFile) && write(cacheDir() + VersionFile, journal["version"].text()) &&
           Files::remove(cacheDir() + JournalFile);
}

} // namespace

void HotUpdate::start() {
    gameConfig().ver = localVersion();
    if (onText) onText(text("InitText", 1));
    if (!Files::makeFolders(cacheDir())) return end(Result::NothingNew, "");
    request(VersionFile, &HotUpdate::takeVersion);
}

std::string HotUpdate::localVersion() {
    return versionIn(readManifest(VersionFile).value_or(ShippedVersion));
}

void HotUpdate::finishInterrupted() {
    Files::whenDamaged(distrust);
    auto text = Files::read(cacheDir() + JournalFile);
    if (!text) return;
    // One that can't be read names no files: what waits for them is used by the next update.
    Value journal = Value::parse(*text);
    bool readable = journal["version"].isText() && journal["files"].isList();
    if (readable ? !install(journal) : !Files::remove(cacheDir() + JournalFile))
        Log::error("An update could not be finished");
}

void HotUpdate::distrust(const std::string& damaged) {
    std::string name = damaged.substr(cacheDir().size());
    FileList list = readList(readManifest(ListFile)).value_or(FileList{});
    // As it was published; no update would bring another.
    if (holds(damaged, {name, list.codeOf(name)})) return;
    Log::error(damaged + " is damaged; the next update mends it");
    Files::remove(cacheDir() + VersionFile);
    Files::remove(cacheDir() + ListFile);
}

std::string HotUpdate::code(std::string_view content) {
    return Cipher::md5(Cipher::toHex(content, "0123456789ABCDEF"));
}

std::string HotUpdate::FileList::codeOf(const std::string& name) const {
    auto entry =
        std::find_if(entries.begin(), entries.end(), [&name](const Entry& each) { return each.name == name; });
    return entry == entries.end() ? "" : entry->code;
}

std::optional<HotUpdate::FileList> HotUpdate::readList(const std::optional<std::string>& text) {
    Value content = Value::parse(text.value_or(""));
    if (content.isAbsent()) content = readTableLiteral(text.value_or(""));
    if (!content["ver"].isText() || !content["stage"].isList()) return {};
    FileList list{content["ver"].text(), {}};
    for (const Value& item : content["stage"].items()) {
        if (!isSafeName(item["name"].text())) return {};
        list.entries.push_back({item["name"].text(), item["code"].text()});
    }
    return list;
}

bool HotUpdate::holds(const std::string& path, const Entry& entry) {
    auto content = Files::read(path);
    return content && (entry.code.empty() || isSameCode(code(*content), entry.code));
}

void HotUpdate::request(const std::string& name, void (HotUpdate::*then)(const std::string& body)) {
    Http::Request request{.url = gameConfig().downRootURL + name + "?dev=" + GameService::platform(),
                          .timeout = 30,
                          .patient = true};
    auto answered = [weak = weak_from_this(), name, then](const Http::Answer& answer) {
        auto self = weak.lock();
        if (!self) return;
        if (!answer.arrived())
            return self->end(Result::Failed, "request error " + std::to_string(answer.error));
        if (answer.status == 404 && name == ListFile && self->version_ == ShippedVersion) return self->goBack();
        if (answer.status != 200)
            return self->end(Result::Failed, "response code error " + std::to_string(answer.status));
        (self.get()->*then)(answer.body);
    };
    if (!Http::send(request, answered)) end(Result::Failed, "HttpRequest is null");
}

void HotUpdate::goBack() {
    Files::remove(cacheDir() + VersionFile);
    bool hadUpdate = Files::removeFolder(cacheDir() + "res");
    // Last: as long as it is here, the next start goes on with this.
    Files::remove(cacheDir() + ListFile);
    end(hadUpdate ? Result::Updated : Result::NothingNew, text("InitText", hadUpdate ? 11 : 6));
}

void HotUpdate::takeVersion(const std::string& body) {
    version_ = versionIn(body);
    auto own = readList(readManifest(ListFile));
    // With a list of another version it was only half new: somebody on the way had kept the old one.
    bool fits = !own || own->version == version_;
    if (version_ == localVersion() && fits) return end(Result::NothingNew, text("InitText", 6));
    request(ListFile, &HotUpdate::takeList);
}

void HotUpdate::takeList(const std::string& body) {
    std::string path = cacheDir() + ListFile + Staged;
    auto list = readList(body);
    if (!list)
        Log::detail(std::string(ListFile) + " has no \"ver\" or no \"stage\", or names what can't be a file");
    if (!list || !write(path, body)) return end(Result::Failed, fill(text("InitText", 5), {path}));
    list_ = *list;
    FileList old = readList(readManifest(ListFile)).value_or(FileList{ShippedVersion, {}});
    std::string local = localVersion();
    if (list_.version == old.version && (list_.version == local || version_ == local)) {
        Files::remove(path);
        return end(Result::NothingNew, "");
    }
    for (const Entry& entry : list_.entries)
        if (entry.code != old.codeOf(entry.name)) wanted_.push_back(entry);
    nextFile();
}

void HotUpdate::nextFile() {
    if (fileNumber_ == wanted_.size()) return apply();
    const Entry& entry = wanted_[fileNumber_++];
    if (onProgress) onProgress(static_cast<int>(fileNumber_), static_cast<int>(wanted_.size()));
    std::string path = cacheDir() + entry.name;
    bool isStaged = Files::exists(path + Staged);
    if (!holds(isStaged ? path + Staged : path, entry)) return request(entry.name, &HotUpdate::takeFile);
    if (isStaged) staged_.push_back(entry.name);
    // One file a step, so that the screen goes on while many are checked.
    Loop::post([weak = weak_from_this()] {
        if (auto self = weak.lock()) self->nextFile();
    });
}

void HotUpdate::takeFile(const std::string& body) {
    const Entry& entry = wanted_[fileNumber_ - 1];
    std::string path = cacheDir() + entry.name;
    if (!makeFoldersFor(entry.name)) return end(Result::Failed, text("InitText", 7));
    if (!write(path + Staged, body) || !holds(path + Staged, entry)) {
        Log::detail(entry.name + " can't be written, or has another code than the list says: " + code(body));
        return end(Result::Failed, text("InitText", 8));
    }
    staged_.push_back(entry.name);
    nextFile();
}

void HotUpdate::apply() {
    if (onText) onText(text("InitText", 13));
    Value journal = Value::record({{"version", version_}, {"files", Value::list()}});
    Value files = journal["files"];
    for (const std::string& name : staged_) files.push(name);
    if (!write(cacheDir() + JournalFile, journal.json()) || !install(journal))
        return end(Result::Failed, text("InitText", 10));
    gameConfig().ver = list_.version;
    end(Result::Updated, text("InitText", 11));
}

void HotUpdate::end(Result result, const std::string& text) {
    if (onText) onText(text);
    if (onEnd) onEnd(result);
}
