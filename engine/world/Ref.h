#pragma once

#include <cstdint>
#include <utility>

/// Base of everything that is shared by counting: nodes above all.
///
/// When the last `Ref` lets go, the object is put aside; what nobody owns by the end of the step is freed then.
/// So code that has just removed its own node, list or screen runs on safely.
class RefCounted {
public:
    RefCounted() = default;
    RefCounted(const RefCounted&) = delete;
    RefCounted& operator=(const RefCounted&) = delete;
    virtual ~RefCounted();

    /// Frees what was let go since the last call, and what that lets go in turn.
    static void freeReleased();

private:
    template<class T>
    friend class Ref;
    template<class T>
    friend class Handle;
    struct Life;

    void retain() { ++owners_; }
    void release() {
        if (--owners_ == 0 && !putAside_) putAside();
    }
    void putAside();
    Life* life();
    static void retain(Life* life);
    static void release(Life* life);
    static RefCounted* object(const Life* life);

    int32_t owners_ = 0;
    bool putAside_ = false;
    Life* life_ = nullptr;
};

/// Owns a counted object together with its other owners.
template<class T>
class Ref {
public:
    Ref() = default;
    Ref(T* object)
        : object_(object) {
        if (object_) object_->retain();
    }
    Ref(const Ref& other)
        : Ref(other.object_) {}
    Ref(Ref&& other) noexcept
        : object_(std::exchange(other.object_, nullptr)) {}
    template<class Derived>
    Ref(const Ref<Derived>& other)
        : Ref(other.get()) {}
    ~Ref() {
        if (object_) object_->release();
    }
    Ref& operator=(Ref other) noexcept {
        std::swap(object_, other.object_);
        return *this;
    }

    T* get() const { return object_; }
    T* operator->() const { return object_; }
    T& operator*() const { return *object_; }
    explicit operator bool() const { return object_ != nullptr; }
    friend bool operator==(const Ref& a, const Ref& b) { return a.object_ == b.object_; }

private:
    T* object_ = nullptr;
};

/// Makes an object for `Ref` to own: `Ref<Label> name = make<Label>("曹操", 22)`.
template<class T, class... Args>
Ref<T> make(Args&&... args) {
    return Ref<T>(new T(std::forward<Args>(args)...));
}

/// Points at an object without owning it and reads as nothing once it has gone. May be taken in a constructor.
template<class T>
class Handle {
public:
    Handle() = default;
    Handle(T* object)
        : life_(object ? object->life() : nullptr) {
        T::retain(life_);
    }
    Handle(const Ref<T>& object)
        : Handle(object.get()) {}
    Handle(const Handle& other)
        : life_(other.life_) {
        RefCounted::retain(life_);
    }
    ~Handle() { RefCounted::release(life_); }
    Handle& operator=(Handle other) noexcept {
        std::swap(life_, other.life_);
        return *this;
    }

    T* get() const { return static_cast<T*>(RefCounted::object(life_)); }
    T* operator->() const { return get(); }
    explicit operator bool() const { return get() != nullptr; }

private:
    RefCounted::Life* life_ = nullptr;
};
