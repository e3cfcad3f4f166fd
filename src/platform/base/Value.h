#pragma once

#include <cstdint>
#include <initializer_list>
#include <span>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "platform/base/Object.h"

// Loosely typed data: content rows, the player state, server messages, event data. JSON and AMF3 read into it.
namespace fern {

using Bytes = std::vector<std::uint8_t>;

// Copying a `Value` copies a reference: lists and objects are shared, `clone` copies them. Reading never fails: what is
// missing reads as nothing, and conversions give 0, false or an empty text. Writing to the wrong kind throws.
class Value {
public:
    enum class Kind : std::uint8_t { nothing, boolean, integer, real, date, text, list, object, bytes, game };
    struct Member;  // a name and its value, to write an object down
    class Members;  // the members of an object, to walk

    Value() = default;
    Value(std::nullptr_t) {}
    Value(bool value) : kind_(Kind::boolean) { boolean_ = value; }
    template<class T>
    requires(std::is_integral_v<T> && !std::is_same_v<T, bool>) Value(T value) : kind_(Kind::integer) {
        integer_ = std::int64_t(value);
    }
    Value(double value) : kind_(Kind::real) { real_ = value; }
    Value(const char* text) : Value(std::string_view(text)) {}
    Value(std::string_view text);
    Value(const std::string& text) : Value(std::string_view(text)) {}
    Value(Bytes bytes);
    // An object: Value row{{"id", "wheat"}, {"limit", 4}}.
    Value(std::initializer_list<Member> members);
    // A game object, shared.
    template<class T>
    requires std::is_base_of_v<Object, T> Value(const Ref<T>& object)
        : Value(object ? Value(Kind::game, Ref<Object>(object).detach()) : Value()) {}
    template<class T>
    Value(T*) = delete;  // would count as true

    Value(const Value& other) : kind_(other.kind_), integer_(other.integer_) {
        if (isCounted()) Ref<Object>(object_).detach();
    }
    Value(Value&& other) noexcept : kind_(other.kind_), integer_(other.integer_) { other.kind_ = Kind::nothing; }
    Value& operator=(Value other) noexcept {
        std::swap(kind_, other.kind_);
        std::swap(integer_, other.integer_);
        return *this;
    }
    ~Value() {
        if (isCounted()) Ref<Object>::adopt(object_);
    }

    static Value list(std::vector<Value> items = {});
    static Value object();
    static Value date(double millisecondsSince1970);

    // --- What it is

    Kind kind() const { return kind_; }
    bool isNothing() const { return kind_ == Kind::nothing; }
    // Nothing, or the text "undefined" that marks an unset content field.
    bool isMissing() const { return isNothing() || (isText() && text() == "undefined"); }
    // True, and not that text.
    bool isSet() const { return isTrue() && !isMissing(); }
    bool isNumber() const { return kind_ == Kind::integer || kind_ == Kind::real; }
    bool isText() const { return kind_ == Kind::text; }
    bool isList() const { return kind_ == Kind::list; }
    bool isObject() const { return kind_ == Kind::object; }
    // False for nothing, false, 0, not-a-number and the empty text.
    bool isTrue() const;

    // --- Plain contents. Texts of digits count as numbers, numbers as texts. Reals are cut toward zero, and what does
    //     not fit becomes the nearest number that does.

    int toInt(int otherwise = 0) const;
    unsigned toUnsigned() const;  // a number below 0 counts as 0
    std::int64_t toInt64(std::int64_t otherwise = 0) const;
    double toReal(double otherwise = 0) const;
    std::string toText() const;
    // The text itself, without a copy; empty for every other kind.
    std::string_view text() const;
    const Bytes& bytes() const;
    template<class T>
    Ref<T> as() const {
        return refCast<T>(game());
    }

    // --- Members of an object, in order of entry. Keys are texts; a number stands for its decimal text.

    const Value& operator[](std::string_view name) const;
    const Value& operator[](const char* name) const { return (*this)[std::string_view(name)]; }
    bool has(std::string_view name) const;
    void set(std::string_view name, Value value);
    bool erase(std::string_view name);
    Members members() const&;  // walks an object: for (auto [name, value] : row.members())
    Members members() const&& = delete;
    // The name of its class in AMF3, empty for a plain object.
    std::string_view typeName() const;

    // --- Items of a list. On an object the index is a key.

    template<class T>
    requires std::is_integral_v<T>
    const Value& operator[](T index) const { return at(std::int64_t(index)); }
    std::span<const Value> items() const&;  // valid until the list changes
    std::span<const Value> items() const&& = delete;
    void push(Value value);
    void setAt(std::size_t index, Value value);  // writing at the length appends
    void eraseAt(std::size_t index);
    std::vector<Value>& edit();  // the items themselves, for sorting and bulk changes

    // --- Both

    std::size_t size() const;  // items or members; 0 for every other kind
    void clear();
    Value clone() const;  // deep; what is reached twice stays one thing in the copy
    // The very same list, object or game object.
    bool isSame(const Value& other) const;
    // Equal for what `isSame`; null for plain contents.
    const void* identity() const { return kind_ >= Kind::list ? object_ : nullptr; }
    // Loose: a number equals its decimal text, true equals 1, lists and objects are equal only to themselves.
    bool operator==(const Value& other) const;

private:
    friend class Shape;
    Value(Kind kind, Object* adopted) : kind_(kind) { object_ = adopted; }
    bool isCounted() const { return kind_ >= Kind::text; }

    const Value& at(std::int64_t index) const;
    Object* game() const { return kind_ == Kind::game ? object_ : nullptr; }

    Kind kind_ = Kind::nothing;
    union {
        std::int64_t integer_ = 0;
        bool boolean_;
        double real_;     // a date keeps its milliseconds here
        Object* object_;  // counted
    };
};

struct Value::Member {
    std::string_view name;
    Value value;
};

// The names that objects of one kind have in common. Rows of one table share it, so that reading them is cheap.
class Shape : public Object {
public:
    explicit Shape(std::vector<std::string> names = {}, std::string typeName = {});

    // An object with these values, in the order of the names.
    static Value instantiate(const Ref<Shape>& shape, std::vector<Value> values);

    int indexOf(std::string_view name) const;  // -1 when there is none
    const std::vector<std::string>& names() const { return names_; }
    const std::string& typeName() const { return typeName_; }

private:
    friend class Value;
    void add(std::string_view name);
    void removeAt(std::size_t index);

    std::vector<std::string> names_;
    std::string typeName_;
    // Places by name, built at the first look-up in a large object.
    mutable std::unordered_map<std::string, int> places_;
};

class Value::Members {
public:
    struct Entry {
        std::string_view name;
        const Value& value;
    };
    class Iterator {
    public:
        Iterator(const std::string* name, const Value* value) : name_(name), value_(value) {}
        Entry operator*() const { return {*name_, *value_}; }
        Iterator& operator++() {
            ++name_;
            ++value_;
            return *this;
        }
        bool operator==(const Iterator& other) const { return value_ == other.value_; }

    private:
        const std::string* name_;
        const Value* value_;
    };

    Members() = default;
    Members(std::span<const std::string> names, std::span<const Value> values) : names_(names), values_(values) {}
    Iterator begin() const { return {names_.data(), values_.data()}; }
    Iterator end() const { return {names_.data() + names_.size(), values_.data() + values_.size()}; }
    std::size_t size() const { return values_.size(); }

private:
    std::span<const std::string> names_;
    std::span<const Value> values_;
};

}  // namespace fern
