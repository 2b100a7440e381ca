#pragma once
#include "art/puppets/Moves.h"

// The parts of a puppet packed into an atlas, and movements on its joints written as skeletons.
class PuppetSet {
public:
    // `element`: what the figure's skill strikes with; its light and sparks are of that.
    explicit PuppetSet(const Hero& hero, const std::string& element = "");
    Armature armature(const std::string& name, const std::vector<Move>& moves) const;
    const Atlas& atlas() const { return atlas_; }

private:
    struct Frame {
        std::string bone, frame, parent; // without a frame: nothing is seen
        Point pivot;
        bool added = false;
    };
    void add(const std::string& name, const std::string& parent, Canvas drawn, Point joint, bool added);

    Hero hero_;
    Atlas atlas_;
    std::vector<Frame> frames_; // in the order of drawing
};
