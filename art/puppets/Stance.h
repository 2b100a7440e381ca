#pragma once
#include "art/puppets/Body.h"

// How a figure stands when nothing happens: by what it holds and its bearing.
body::Pose stance(const Hero& hero);
