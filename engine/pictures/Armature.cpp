#include "engine/pictures/Armature.h"

#include "engine/pictures/Frames.h"
#include "engine/services/Files.h"
#include "engine/services/Log.h"
#include "engine/services/Value.h"
#include "engine/world/Loop.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <numbers>
#include <unordered_map>

namespace {

struct Key {
    double frame = 0;
    double x = 0, y = 0, rotation = 0, scaleX = 1, scaleY = 1, opacity = 1;

    Transform transform() const {
        double angle = rotation * std::numbers::pi / 180;
        double cosine = std::cos(angle), sine = std::sin(angle);
        return {scaleX * cosine, -scaleX * sine, scaleY * sine, scaleY * cosine, x, y};
    }
};

using Track = std::vector<Key>;

struct Bone {
    int parent = -1;
    Rect part;
    Vec2 pivot;
    Blend blend = Blend::Normal;
};

Key between(const Key& a, const Key& b, double frame) {
    double share = (frame - a.frame) / (b.frame - a.frame);
    auto mix = [&](double from, double to) { return from + (to - from) * share; };
    return {frame,
            mix(a.x, b.x),
            mix(a.y, b.y),
            mix(a.rotation, b.rotation),
            mix(a.scaleX, b.scaleX),
            mix(a.scaleY, b.scaleY),
            mix(a.opacity, b.opacity)};
}

Key keyAt(const Track& track, double frame) {
    if (track.empty()) return {};
    auto next = std::upper_bound(track.begin(), track.end(), frame,
                                 [](double frame, const Key& key) { return frame < key.frame; });
    if (next == track.begin()) return track.front();
    if (next == track.end()) return track.back();
    return between(next[-1], *next, frame);
}

} // namespace

struct Movement {
    std::string name;
    int length = 0;
    /// Sorted by bone; one without a track stays at its joint.
    std::vector<std::pair<int, Track>> tracks;

    Key keyOf(int bone, double frame) const {
        auto track = std::ranges::lower_bound(tracks, bone, {}, &std::pair<int, Track>::first);
        return track == tracks.end() || track->first != bone ? Key() : keyAt(track->second, frame);
    }
};

struct Skeleton {
    Size size;
    std::vector<Bone> bones;
    /// The bones with each parent before its children. Those that hang in a ring have no place, and aren't
    /// drawn.
    std::vector<int> fromRoots;
    /// The default one first.
    std::vector<Movement> movements;

    const Movement* movement(std::string_view name) const {
        for (const Movement& movement : movements)
            if (movement.name == name) return &movement;
        return nullptr;
    }
};

namespace {

using Skeletons = std::unordered_map<std::string, std::shared_ptr<const Skeleton>>;

struct Source {
    std::string picture, frames, skeleton;
};

/// What is known: which files a name comes from stays for good, what was read from them can be read again.
struct Library {
    std::unordered_map<std::string, Source> sources;
    std::unordered_map<std::string, Skeletons> files;

    Library() { Files::whenReplaced(Armatures::forget); }

    static Library& get() {
        static Library library;
        return library;
    }
};

Key readKey(const Value& key) {
    return {key[0].toReal(),  key[1].toReal(),  key[2].toReal(), key[3].toReal(),
            key[4].toReal(1), key[5].toReal(1), key[6].toReal(1)};
}

void readBones(const Value& list, const std::unordered_map<std::string, Rect>& frames, const std::string& where,
               Skeleton& skeleton, std::unordered_map<std::string, int>& numbers) {
    for (const Value& data : list.items()) {
        Bone bone;
        const std::string& frame = data["frame"].text();
        auto found = frames.find(frame);
        if (found != frames.end()) bone.part = found->second;
        if (found == frames.end() && !frame.empty()) Log::error("No frame " + frame + " for " + where);
        bone.pivot = {data["pivot"][0].toReal(), data["pivot"][1].toReal()};
        if (data["blend"].text() == "add") bone.blend = Blend::Add;
        numbers[data["name"].text()] = static_cast<int>(skeleton.bones.size());
        skeleton.bones.push_back(bone);
    }
    std::multimap<int, int> children;
    for (size_t i = 0; i < skeleton.bones.size(); ++i) {
        auto parent = numbers.find(list[i]["parent"].text());
        if (parent != numbers.end()) skeleton.bones[i].parent = parent->second;
        children.emplace(skeleton.bones[i].parent, static_cast<int>(i));
    }
    std::vector<int>& order = skeleton.fromRoots;
    auto addChildren = [&](int parent) {
        auto [from, to] = children.equal_range(parent);
        for (auto child = from; child != to; ++child) order.push_back(child->second);
    };
    addChildren(-1);
    for (size_t i = 0; i < order.size(); ++i) addChildren(order[i]);
}

std::shared_ptr<const Skeleton>
readSkeleton(const Value& data, const std::unordered_map<std::string, Rect>& frames, const std::string& where) {
    auto skeleton = std::make_shared<Skeleton>();
    skeleton->size = {data["size"][0].toReal(), data["size"][1].toReal()};
    std::unordered_map<std::string, int> numbers;
    readBones(data["bones"], frames, where, *skeleton, numbers);

    for (const auto& [name, movementData] : data["movements"].fields()) {
        Movement movement;
        movement.name = name;
        movement.length = static_cast<int>(std::clamp<int64_t>(movementData["length"].toInt(), 0, 1000000));
        for (const auto& [bone, keys] : movementData["tracks"].fields()) {
            auto number = numbers.find(bone);
            if (number == numbers.end()) continue;
            Track& track = movement.tracks.emplace_back(number->second, Track()).second;
            for (const Value& key : keys.items()) track.push_back(readKey(key));
            std::stable_sort(track.begin(), track.end(),
                             [](const Key& a, const Key& b) { return a.frame < b.frame; });
        }
        std::ranges::sort(movement.tracks, {}, &std::pair<int, Track>::first);
        auto place = name == data["first"].text() ? skeleton->movements.begin() : skeleton->movements.end();
        skeleton->movements.insert(place, std::move(movement));
    }
    return skeleton;
}

const Skeletons& read(const Source& source) {
    auto [known, isNew] = Library::get().files.try_emplace(source.skeleton);
    if (!isNew) return known->second;
    std::optional<std::string> text = Files::read(source.skeleton);
    Value figures = text ? Value::parse(*text)["armatures"] : Value();
    if (!figures.isRecord()) {
        Log::error("Skeleton " + std::string(text ? "broken: " : "missing: ") + source.skeleton);
        return known->second;
    }
    std::unordered_map<std::string, Rect> frames;
    for (auto& [name, part] : Frames::readList(source.frames)) frames[name] = part;
    for (const auto& [name, data] : figures.fields())
        known->second[name] = readSkeleton(data, frames, name + " in " + source.skeleton);
    return known->second;
}

struct Playing {
    Handle<Armature> figure;
    int play;
};

/// In the order in which they were started.
std::vector<Playing>& playingFigures() {
    static auto& figures = *new std::vector<Playing>;
    return figures;
}

} // namespace

bool Armatures::load(const std::string& pictureFile, const std::string& framesFile,
                     const std::string& skeletonFile) {
    Source source = {pictureFile, framesFile, skeletonFile};
    const Skeletons& skeletons = read(source);
    for (const auto& [name, skeleton] : skeletons) Library::get().sources[name] = source;
    Textures::load(pictureFile);
    return !skeletons.empty();
}

void Armatures::unload(const std::string& pictureFile, const std::string&, const std::string&) {
    Textures::unload(pictureFile);
}

void Armatures::forget() {
    Library::get().files.clear();
}

Armature::Armature(const std::string& name)
    : name_(name) {
    auto source = Library::get().sources.find(name);
    if (source != Library::get().sources.end()) {
        const Skeletons& skeletons = read(source->second);
        if (auto found = skeletons.find(name); found != skeletons.end()) skeleton_ = found->second;
        texture_ = Textures::load(source->second.picture);
    }
    if (!skeleton_) {
        Log::errorOnce("Unknown figure: " + name);
        return;
    }
    setSize(skeleton_->size);
    if (!skeleton_->movements.empty()) movement_ = &skeleton_->movements.front();
}

bool Armature::play(std::string_view movement, bool loop) {
    if (!movement_) return false;
    const Movement* chosen = movement.empty() ? &skeleton_->movements.front() : skeleton_->movement(movement);
    if (!chosen) return false;
    movement_ = chosen;
    loop_ = loop;
    frame_ = 0;
    moving_ = true;
    begun_ = paused_ = false;
    Loop::setAnimator(advanceAll);
    playingFigures().push_back({this, ++plays_});
    return true;
}

void Armature::stop() {
    moving_ = false;
}

const std::string& Armature::movement() const {
    static const std::string none;
    return plays_ > 0 ? movement_->name : none;
}

bool Armature::hasMovement(std::string_view movement) const {
    return skeleton_ && skeleton_->movement(movement);
}

int Armature::movementLength(std::string_view movement) const {
    return hasMovement(movement) ? skeleton_->movement(movement)->length : 0;
}

std::vector<std::string> Armature::movements() const {
    std::vector<std::string> names;
    if (skeleton_)
        for (const Movement& movement : skeleton_->movements) names.push_back(movement.name);
    return names;
}

void Armature::onMovement(MovementHandler handler) {
    handler_ = std::move(handler);
}

void Armature::advanceAll() {
    std::vector<Playing>& figures = playingFigures();
    auto over = [](const Playing& playing) {
        return !playing.figure || playing.figure->plays_ != playing.play || !playing.figure->moving_;
    };
    // Handlers may start others, which join the list behind and begin with the next step.
    for (size_t i = 0, count = figures.size(); i < count; ++i) {
        Ref<Armature> figure = figures[i].figure.get();
        if (!over(figures[i]) && figure->running() && !figure->paused_) figure->advance();
    }
    std::erase_if(figures, over);
}

void Armature::advance() {
    int play = plays_;
    if (!begun_) {
        begun_ = true;
        tell(MovementEvent::Start);
        if (play != plays_ || !moving_ || paused_) return;
    }
    frame_ += speed_;
    if (frame_ < movement_->length - Loop::Tolerance) return;
    if (loop_) {
        frame_ = movement_->length > 0 ? std::fmod(frame_, movement_->length) : 0;
        return tell(MovementEvent::LoopComplete);
    }
    frame_ = movement_->length;
    moving_ = false;
    tell(MovementEvent::Complete);
}

void Armature::tell(MovementEvent event) {
    // Copies: the handler may be taken off, or another movement played, while it runs.
    if (MovementHandler handler = handler_)
        Loop::guard([&, name = movement_->name] { handler(event, name, this); });
}

void Armature::paint(Canvas& canvas) {
    if (!texture_ || !movement_) return;
    const Texture& texture = grey_ ? *texture_->grey() : *texture_;
    const std::vector<Bone>& bones = skeleton_->bones;
    static std::vector<Transform> places;
    static std::vector<double> opacities;
    places.assign(bones.size(), canvas.transform);
    opacities.assign(bones.size(), 0);
    for (int i : skeleton_->fromRoots) {
        Key key = movement_->keyOf(i, frame_);
        int parent = bones[i].parent;
        places[i] = (parent < 0 ? canvas.transform : places[parent]) * key.transform();
        opacities[i] = key.opacity;
    }
    int wholeOpacity = canvas.opacity;
    for (size_t i = 0; i < bones.size(); ++i) {
        const Bone& bone = bones[i];
        if (bone.part.width <= 0 || opacities[i] <= 0) continue;
        canvas.transform = places[i];
        canvas.opacity = static_cast<int>(std::lround(wholeOpacity * std::min(opacities[i], 1.0)));
        Blend blend = blend_ == Blend::Add ? Blend::Add : bone.blend;
        canvas.picture(texture, bone.part, {-bone.pivot.x, -bone.pivot.y, bone.part.width, bone.part.height},
                       blend);
    }
}
