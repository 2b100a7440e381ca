#pragma once
#include "art/Canvas.h"

#include <map>
#include <string>
#include <utility>
#include <vector>

// Packs named frames into one picture with its list of places.
class Atlas {
public:
    void add(const std::string& name, Canvas frame);
    // Writes `base`.pvr.ccz and `base`.plist, the two of an animation set.
    void saveSet(const std::string& base) const;
    // Writes `base`.png and `base`.plist, for frames without a skeleton.
    void saveSheet(const std::string& base) const;

private:
    void save(const std::string& picture, const std::string& list) const;
    std::vector<std::pair<std::string, Canvas>> frames_;
};

// Where a bone stands at a moment. t in frames, 60 a second; x and y relative to the parent's joint, y up;
// rotation in degrees clockwise.
struct Key {
    double t = 0, x = 0, y = 0, rotation = 0, scaleX = 1, scaleY = 1, opacity = 1;
};

// Without the keys that lie on the straight line between others.
std::vector<Key> thinned(const std::vector<Key>& keys);

struct Bone {
    std::string name;
    std::string parent; // empty: root
    std::string frame;  // empty: a joint that shows nothing
    Point pivot;        // the joint in the frame, from its lower left corner, y up
    bool added = false; // drawn as light
};

struct Movement {
    std::string name;
    int length = 60;                                              // frames
    std::vector<std::pair<std::string, std::vector<Key>>> tracks; // bone, its keys
};

struct Armature {
    std::string name;
    double width = 0, height = 0;
    std::vector<Bone> bones;         // drawn in this order
    std::vector<Movement> movements; // the first is the default
};

// Writes `base`.xml.
void saveSkeleton(const std::string& base, const std::vector<Armature>& armatures);
