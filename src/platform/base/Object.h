#pragma once

#include <cstddef>
#include <stdexcept>
#include <string_view>
#include <type_traits>
#include <utility>

// Lifetimes. Objects are counted, `Ref` keeps them alive, `WeakRef` watches them. Single-threaded.
namespace fern {

struct Property;

// Thrown when an empty `Ref` is used.
class NullReference : public std::logic_error {
public:
    NullReference() : std::logic_error("An empty reference was used.") {}
};

// Base of everything that is shared or called back. Made by `make` only.
class Object {
public:
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;

    // A numeric property that tweens can reach, or null. Subclasses extend the table of their base.
    virtual const Property* property(std::string_view name) const;

    // Both count those of this thread. Only after another death can one more `WeakRef` be empty.
    static long livingCount() { return livingCount_; }
    static long watchedDeaths() { return watchedDeaths_; }

protected:
    Object() { ++livingCount_; }
    virtual ~Object();

    // Runs once, after the whole constructor: the place for calls that subclasses override.
    virtual void created() {}

private:
    // Outlives its object for as long as someone still watches it. The object counts as a watcher.
    struct Watch {
        Object* object;
        int watchers;
    };

    template<class>
    friend class Ref;
    template<class>
    friend class WeakRef;
    template<class T, class... A>
    friend auto make(A&&...);

    void retain() const { ++refs_; }
    void release() const {
        if (--refs_ == 0) destroyNow();
    }
    void destroyNow() const;
    Watch* watch() const;

    inline static constinit thread_local long livingCount_ = 0;
    inline static constinit thread_local long watchedDeaths_ = 0;
    // Starts at one, so that a constructor may hand out `this`.
    mutable int refs_ = 1;
    mutable Watch* watch_ = nullptr;
};

// The object behind a pointer to it or to one of its interfaces. So an interface is held like anything else, as long as
// only `Object`s implement it.
template<class T>
Object* objectOf(T* pointer) {
    auto* plain = const_cast<std::remove_const_t<T>*>(pointer);
    if constexpr (std::is_base_of_v<Object, T>)
        return plain;
    else
        return dynamic_cast<Object*>(plain);
}

template<class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* object) : object_(object) {
        if (object_) objectOf(object_)->retain();
    }
    Ref(const Ref& other) : Ref(other.object_) {}
    Ref(Ref&& other) noexcept : object_(std::exchange(other.object_, nullptr)) {}
    template<class U>
    requires std::is_convertible_v<U*, T*> Ref(const Ref<U>& other) : Ref(static_cast<T*>(other.get())) {}
    template<class U>
    requires std::is_convertible_v<U*, T*> Ref(Ref<U>&& other)
    noexcept : object_(other.detach()) {}
    ~Ref() {
        if (object_) objectOf(object_)->release();
    }

    Ref& operator=(Ref other) noexcept {
        std::swap(object_, other.object_);
        return *this;
    }

    T* get() const { return object_; }
    T* operator->() const { return &**this; }
    T& operator*() const {
        if (!object_) throw NullReference();
        return *object_;
    }
    explicit operator bool() const { return object_ != nullptr; }

    template<class U>
    bool operator==(const Ref<U>& other) const {
        return get() == other.get();
    }
    bool operator==(const T* other) const { return object_ == other; }
    bool operator==(std::nullptr_t) const { return !object_; }

    // Gives up the reference without releasing it; the caller now holds the count.
    T* detach() { return std::exchange(object_, nullptr); }
    static Ref adopt(T* object) {
        Ref ref;
        ref.object_ = object;
        return ref;
    }

private:
    T* object_ = nullptr;
};

// The object as another class, or an empty reference when it is not one.
template<class T, class U>
Ref<T> refCast(const Ref<U>& ref) {
    return Ref<T>(dynamic_cast<T*>(ref.get()));
}
template<class T>
Ref<T> refCast(Object* object) {
    return Ref<T>(dynamic_cast<T*>(object));
}

template<class T>
class WeakRef {
public:
    WeakRef() = default;
    WeakRef(std::nullptr_t) {}
    WeakRef(T* object) : object_(object), watch_(object ? objectOf(object)->watch() : nullptr) {
        if (watch_) ++watch_->watchers;
    }
    template<class U>
    requires std::is_convertible_v<U*, T*> WeakRef(const Ref<U>& ref) : WeakRef(static_cast<T*>(ref.get())) {}
    WeakRef(const WeakRef& other) : object_(other.object_), watch_(other.watch_) {
        if (watch_) ++watch_->watchers;
    }
    WeakRef(WeakRef&& other) noexcept
        : object_(std::exchange(other.object_, nullptr)), watch_(std::exchange(other.watch_, nullptr)) {}
    ~WeakRef() {
        if (watch_ && --watch_->watchers == 0 && !watch_->object) delete watch_;
    }

    WeakRef& operator=(WeakRef other) noexcept {
        std::swap(object_, other.object_);
        std::swap(watch_, other.watch_);
        return *this;
    }

    bool alive() const { return watch_ && watch_->object; }
    Ref<T> lock() const { return alive() ? Ref<T>(object_) : Ref<T>(); }
    // The object for this moment only, or null.
    T* peek() const { return alive() ? object_ : nullptr; }

    // The same for all that watch one object, alive or not.
    const void* identity() const { return watch_; }
    bool operator==(const WeakRef& other) const { return watch_ == other.watch_; }
    bool operator==(const T* other) const { return peek() == other; }

private:
    T* object_ = nullptr;
    Object::Watch* watch_ = nullptr;
};

template<class T, class... A>
[[nodiscard]] auto make(A&&... arguments) {
    static_assert(std::is_base_of_v<Object, T>);
    Ref<T> ref = Ref<T>::adopt(new T(std::forward<A>(arguments)...));
    static_cast<Object*>(ref.get())->created();
    return ref;
}

}  // namespace fern
