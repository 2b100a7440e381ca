#pragma once

#include <algorithm>
#include <cstdint>
#include <memory>
#include <utility>
#include <vector>

/// Unique among the items of all such lists.
inline int64_t newLiveId() {
    static int64_t last = 0;
    return ++last;
}

/// A list that may change while it is walked: what was removed is not visited any more, what was added is
/// visited from the next walk on. An item lives until the walk is over, so a callback may remove itself.
template<class Item>
class LiveList {
public:
    int64_t add(Item item) {
        entries_.push_back(std::make_unique<Entry>(Entry{newLiveId(), false, std::move(item)}));
        return entries_.back()->id;
    }

    /// Nothing for an item that was removed.
    Item* find(int64_t id) {
        Entry* entry = findEntry(id);
        return entry ? &entry->item : nullptr;
    }

    void remove(int64_t id) {
        Entry* entry = findEntry(id);
        if (!entry) return;
        entry->removed = stale_ = true;
        sweep();
    }

    template<class Condition>
    void removeIf(Condition condition) {
        for (auto& entry : entries_)
            if (!entry->removed && condition(entry->item)) entry->removed = stale_ = true;
        sweep();
    }

    /// Calls `visit(id, item)` for each.
    template<class Visit>
    void walk(Visit visit) {
        Walk walk(*this);
        for (size_t i = 0, count = entries_.size(); i < count; ++i) {
            Entry& entry = *entries_[i];
            if (!entry.removed) visit(entry.id, entry.item);
        }
    }

private:
    struct Entry {
        int64_t id;
        bool removed;
        Item item;
    };
    struct Walk {
        explicit Walk(LiveList& list)
            : list(list) {
            ++list.walks_;
        }
        ~Walk() {
            --list.walks_;
            list.sweep();
        }
        LiveList& list;
    };

    Entry* findEntry(int64_t id) {
        auto entry = std::lower_bound(entries_.begin(), entries_.end(), id,
                                      [](const auto& candidate, int64_t id) { return candidate->id < id; });
        return entry != entries_.end() && (*entry)->id == id && !(*entry)->removed ? entry->get() : nullptr;
    }

    void sweep() {
        if (walks_ > 0 || !stale_) return;
        stale_ = false;
        auto kept = std::stable_partition(entries_.begin(), entries_.end(),
                                          [](const auto& entry) { return !entry->removed; });
        // The last thing to happen: what an item lets go of may use this very list.
        std::vector<std::unique_ptr<Entry>> gone(std::make_move_iterator(kept),
                                                 std::make_move_iterator(entries_.end()));
        entries_.erase(kept, entries_.end());
    }

    std::vector<std::unique_ptr<Entry>> entries_;
    int walks_ = 0;
    bool stale_ = false;
};
