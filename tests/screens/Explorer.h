#pragma once

#include "tests/play/Tour.h"
#include "tests/screens/ScreenSnapshot.h"
#include "tests/server/Latency.h"

#include "engine/world/Loop.h"

#include <functional>
#include <map>
#include <optional>
#include <set>
#include <string>
#include <vector>

/// A lord who has plenty of everything and finds by himself whatever can be opened, so that a new page or
/// dialog is among them without a word:
///
///     enterTown();
///     for (const Place& place : explore()) {
///         if (!go(place)) continue;
///         ...
///     }
class Explorer : public Tour {
protected:
    /// The master of a gang, with a hero who can be raised in every way, and all that it takes.
    Explorer();
    ~Explorer() override;
    /// Patrols, a called boss, a month card and more, besides the mines, encounters, mails and events
    /// that he has anyway.
    void beginTasks();

    /// What can be pressed, by what is written on it. Among its like it is the one nearest to its place.
    struct Thing {
        std::string words;
        Vec2 middle;
        /// What a press asked the server for.
        std::vector<std::string> requests = {};
    };
    /// A screen, a dialog or a page of them, at the end of the shortest way that changes nothing.
    struct Place {
        std::string door;
        std::vector<Thing> way = {};
        /// What is open there, as `Eyes` tell it, and what was first seen there of its pages.
        std::string name = {};
        std::set<std::string> pages = {};
        std::vector<Thing> things = {};

        /// "HeroView > 张飞 > 天命"
        std::string path() const;
    };
    /// Three presses deep from every door, or from the town itself, which is no place: "HomeView". What was
    /// found before isn't found again.
    std::vector<Place> explore(const std::vector<std::string>& from = doors());
    /// Told while it stands there for the first time.
    virtual void onFound(const Place&) {}
    /// From anywhere, through the door. False when the way doesn't lead there now.
    bool go(const Place& place);
    static bool standsAt(const Place& place);
    /// False when it can't be pressed.
    bool press(const Thing& thing);
    /// The screen in front and the dialogs over it, by kind.
    std::map<std::string, ScreenSnapshot> look();

    static constexpr int Overloaded = 500;
    /// As a server does that refuses whatever would change the world.
    Value answerCarefully(const Value& item, const std::function<Value()>& honest);

private:
    static std::vector<Thing> findThings(const std::function<bool(const Node*)>& wanted);
    static std::optional<Vec2> findThing(const Thing& thing);
    static Place here();
    /// Then it is known by what is new there.
    bool isNew(Place& place);
    void lookAround(Place& place, std::vector<Place>& found);
    bool stepBack(const Place& place);
    void settle();

    Latency line_{server};
    Loop::TimerId lots_;
    /// Of each screen or dialog.
    std::map<std::string, std::set<std::string>> known_;
    /// Nothing that is pressed changes the world.
    bool careful_ = false;
};
