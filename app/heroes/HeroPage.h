#pragma once

#include "engine/world/Node.h"
#include "heroes/ShownHero.h"

/// One part of the hero screen's panel. It is made when it is first seen, then hidden and shown again.
class HeroPage : public Node {
public:
    HeroPage(const ShownHero& shown, Size size)
        : shown_(shown) {
        setSize(size);
    }

    /// Shows what has changed; the screen asks for it at each showing.
    virtual void refresh() {}

protected:
    const HeroTable& hero() const { return shown_.get(); }
    int64_t heroId() const { return hero().heroId; }
    /// Another lord's hero can only be looked at.
    bool isOwn() const { return shown_.isOwn(); }
    const ShownHero& shownHero() const { return shown_; }

private:
    ShownHero shown_;
};
