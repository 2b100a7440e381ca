#pragma once
#include "art/Art.h"
#include "art/Table.h"

#include <functional>
#include <map>
#include <numbers>

using std::numbers::pi;

// An animation set in the making: pictures that fly, turn, grow and fade. A family of effects reads
//
//     effect(jobs, "effect/ui_lamp", "lamp_mc", [](Stage& s) {
//         s.picture("moth", {-8, -8, 16, 16}, drawMoth);
//         double length = s.movement("start");
//         s.show("moth", [=](double f) { return put(40 * wave(f / length), 20); });
//     });
//
// See it:  art res build/res --film 'image/animation/effect/ui_lamp' film.png

// Where a picture stands at a frame of the movement; `t` needs no value.
using Motion = std::function<Key(double frame)>;
Key put(double x, double y, double size = 1, double opacity = 1, double rotation = 0);

// Curves from 0 to 1 over time.
double part(double f, double from, double to); // straight, and still outside
double soft(double f, double from, double to); // gentle at both ends
double rush(double f, double from, double to); // ever faster, as a blow
double ease(double f, double from, double to); // fast, then settling
double over(double f, double from, double to); // a little beyond, and back
double swell(double u);                        // 0, up to 1 and back over u from 0 to 1; else 0
double wave(double u);                         // -1 to 1, once round for each 1
double cycle(double u);                        // 0 to 1, again and again: for loops

class Stage {
public:
    struct Figure {
        std::string skeleton, name;
        std::vector<Length> lengths;
    };
    explicit Stage(std::vector<Figure> figures)
        : figures_(std::move(figures)) {}

    // Drawn round 0,0 with y down; `box` tells how far it reaches. `detail`: pixels for a length of 1. Soft
    // light does with fewer than what has edges.
    void picture(const std::string& name, const Box& box, double detail,
                 const std::function<void(Canvas&)>& draw);
    void picture(const std::string& name, const Box& box, const std::function<void(Canvas&)>& draw) {
        picture(name, box, 1.5, draw);
    }
    // An emblem of the square from -50 to 50, `size` wide.
    void emblem(const std::string& name, double size, const std::function<void(Canvas&)>& draw);
    // Pictures to be shown one after the other; t runs from 0 to below 1.
    void pages(const std::string& name, int count, const Box& box, double detail,
               const std::function<void(Canvas&, double t)>& draw);
    void pages(const std::string& name, int count, const Box& box,
               const std::function<void(Canvas&, double t)>& draw) {
        pages(name, count, box, 1, draw);
    }

    // What follows belongs to this figure; without the call, to the first.
    void figure(const std::string& name);
    void size(double width, double height);
    // What follows happens in this movement. Gives its length, which stands in movements.txt.
    double movement(const std::string& name);
    double length() const { return length_; }

    void show(const std::string& picture, const Motion& motion) { add(picture, motion, false); }
    void light(const std::string& picture, const Motion& motion) { add(picture, motion, true); }
    // Leafs through pages from one frame to another, `rounds` times.
    void leaf(const std::string& pages, double from, double to, double rounds, const Motion& motion) {
        leaf(pages, from, to, rounds, motion, false);
    }
    void leafLight(const std::string& pages, double from, double to, double rounds, const Motion& motion) {
        leaf(pages, from, to, rounds, motion, true);
    }

    void save(const std::string& folder, const std::string& base) const;

private:
    struct Picture {
        Point pivot;
        double detail;
    };
    struct Track {
        size_t movement;
        std::vector<Key> keys;
    };
    struct Cast {
        double width = 100, height = 100;
        std::vector<Bone> bones;
        std::vector<Track> tracks; // one a bone
        std::vector<Movement> movements;
    };
    void add(const std::string& picture, const Motion& motion, bool light);
    void leaf(const std::string& pages, double from, double to, double rounds, const Motion& motion,
              bool light);
    void place(const std::string& picture, std::vector<Key> keys, bool light);

    std::vector<Figure> figures_;
    std::map<std::string, Cast> casts_;
    std::map<std::string, Picture> pictures_;
    std::map<std::string, int> pages_;
    Atlas atlas_;
    size_t now_ = 0;
    double length_ = 0;
};

// Files of one atlas under image/animation/: `figures` gives each figure with the skeleton file that it is in.
struct SkeletonOf {
    std::string file, figure;
};
void effect(Jobs& jobs, const std::string& atlas, const std::vector<SkeletonOf>& figures,
            const std::function<void(Stage&)>& make, const std::string& inputs = "");
// With one skeleton, named like the atlas.
void effect(Jobs& jobs, const std::string& atlas, const std::string& figure,
            const std::function<void(Stage&)>& make, const std::string& inputs = "");
