#pragma once

#include "engine/services/Value.h"

#include <stdexcept>
#include <string>

/// Records in files that outlive the program. Beside each lies a copy from when it was last read, for the day
/// on which a disk spoils the file.
namespace RecordStore {

/// Why a record isn't to be had, or can't be kept. Whoever asks again finds what there is by then.
struct Error : std::runtime_error {
    enum Kind { Unreadable, DiskRefuses, Restored, Lost };
    Error(Kind what, const std::string& words)
        : std::runtime_error(words)
        , kind(what) {}
    Kind kind;
};

/// Absent when there is none. A damaged file is put aside, so that nobody writes over what may yet be saved,
/// and its copy takes its place; that is an error, too, and told once.
Value load(const std::string& path);
/// The file is always the whole old record or the whole new one.
void save(const std::string& path, const Value& record);
/// Whether somebody else has written it since: another computer that plays from the same disk, or who puts an
/// older copy back.
bool wasReplaced(const std::string& path);

} // namespace RecordStore
