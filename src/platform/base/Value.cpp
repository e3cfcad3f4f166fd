/*
 * Implements the loosely typed value: conversions, members, items, deep copies and comparison.
 * Texts, lists, objects and bytes live in counted bodies, and the kind decides which body the
 * pointer is cast to. An object pairs a Shape of names with values at the same indexes; many
 * objects may share a Shape until one of them changes its names and takes its own copy. Values
 * that are replaced or removed are first moved aside, so that they die when the container is whole
 * again.
 */
#include "platform/base/Value.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <limits>
#include <optional>

#include "platform/base/Errors.h"
#include "platform/base/Numbers.h"
#include "platform/base/Utf.h"

namespace fern {

namespace {

// Constant, so the values that share a text cannot change it for one another.
struct TextBody : Object {
    explicit TextBody(std::string_view text) : text(text) {}
    const std::string text;
};

// Shared by every copy of the value: an item pushed through one copy shows in the others.
struct ListBody : Object {
    explicit ListBody(std::vector<Value> items) : items(std::move(items)) {}
    std::vector<Value> items;
};

// The value at an index belongs to the name at that index, so both must grow and shrink together.
struct ObjectBody : Object {
    ObjectBody(Ref<Shape> shape, std::vector<Value> values) : shape(std::move(shape)), values(std::move(values)) {}

    // The shape, not shared with any other object.
    Shape& ownShape() {
        // Copies the names before the first change. Otherwise a name added to one row would appear
        // in all rows of that shape, without a value to go with it.
        if (!shapeIsOwn) shape = make<Shape>(shape->names(), shape->typeName());
        shapeIsOwn = true;
        return *shape;
    }

    Ref<Shape> shape;
    std::vector<Value> values;
    bool shapeIsOwn = false;
};

struct BytesBody : Object {
    explicit BytesBody(Bytes bytes) : bytes(std::move(bytes)) {}
    const Bytes bytes;
};

// Look-ups return references, so a failed one needs a value that outlives the call.
const Value missing{};

// One a thread: values never travel between threads, and counts are not atomic.
const Ref<Shape>& emptyShape() {
    thread_local const Ref<Shape> shape = make<Shape>();
    return shape;
}

std::optional<double> parseNumber(std::string_view text) {
    text = trimmed(text);
    // The number parser accepts neither leading blanks nor a plus sign, so both go first. It must
    // also reach the end of the text: "+3.5" gives 3.5, but "12px" gives no number.
    if (text.starts_with('+')) text.remove_prefix(1);
    double number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (text.empty() || error != std::errc() || end != text.data() + text.size()) return {};
    return number;
}

template<class T>
T clampTo(std::int64_t number) {
    // Stops at the limits instead of wrapping round: 3000000000 becomes 2147483647 as an int, and
    // -5 becomes 0 as an unsigned.
    return T(std::clamp<std::int64_t>(number, std::numeric_limits<T>::min(), std::numeric_limits<T>::max()));
}

template<class Number>
std::string numberText(Number number) {
    // A 64-bit integer takes at most 20 characters and the shortest form of a double at most 24.
    // No terminator is written, so the returned end bounds the text.
    char buffer[32];
    return {buffer, std::to_chars(buffer, buffer + sizeof buffer, number).ptr};
}

}  // namespace

// Detaching hands the body's count to the new value, whose destructor gives it back.
Value::Value(std::string_view text) : Value(Kind::text, make<TextBody>(text).detach()) {}
Value::Value(Bytes bytes) : Value(Kind::bytes, make<BytesBody>(std::move(bytes)).detach()) {}

Value::Value(std::initializer_list<Member> members) : Value(object()) {
    // A name given twice keeps its first place and takes the last value.
    for (const Member& member : members) set(member.name, member.value);
}

Value Value::list(std::vector<Value> items) { return {Kind::list, make<ListBody>(std::move(items)).detach()}; }
Value Value::object() { return Shape::instantiate(emptyShape(), {}); }

Value Value::date(double millisecondsSince1970) {
    Value value(millisecondsSince1970);
    // The real constructor has already stored the milliseconds; only the kind differs.
    value.kind_ = Kind::date;
    return value;
}

bool Value::isTrue() const {
    switch (kind_) {
    case Kind::nothing:
        return false;
    case Kind::boolean:
        return boolean_;
    case Kind::integer:
        return integer_ != 0;
    case Kind::real:
        return real_ != 0 && !std::isnan(real_);
    case Kind::text:
        // Only the length counts, so the texts "0" and "false" are true.
        return !text().empty();
    default:
        return true;
    }
}

std::int64_t Value::toInt64(std::int64_t otherwise) const {
    switch (kind_) {
    case Kind::boolean:
        return boolean_;
    case Kind::integer:
        return integer_;
    case Kind::real:
    case Kind::date:
        return cutTo<std::int64_t>(real_);
    case Kind::text: {
        const std::string_view digits = trimmed(text());
        // Tries whole digits first, because a double would round large ones: "9007199254740993"
        // would end in 2. Texts such as "2.7" or "1e3" then go through the real parser and give 2
        // and 1000.
        std::int64_t whole = 0;
        const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), whole);
        if (error == std::errc() && end == digits.data() + digits.size()) return whole;
        const std::optional<double> number = parseNumber(digits);
        return number ? cutTo<std::int64_t>(*number) : otherwise;
    }
    default:
        return otherwise;
    }
}

int Value::toInt(int otherwise) const { return clampTo<int>(toInt64(otherwise)); }
unsigned Value::toUnsigned() const { return clampTo<unsigned>(toInt64()); }

double Value::toReal(double otherwise) const {
    switch (kind_) {
    case Kind::boolean:
        return boolean_;
    case Kind::integer:
        return double(integer_);
    case Kind::real:
    case Kind::date:
        return real_;
    case Kind::text:
        return parseNumber(text()).value_or(otherwise);
    default:
        return otherwise;
    }
}

std::string Value::toText() const {
    switch (kind_) {
    case Kind::boolean:
        return boolean_ ? "true" : "false";
    case Kind::integer:
        return numberText(integer_);
    case Kind::real:
        if (std::isnan(real_)) return "NaN";
        // Prints whole reals without an exponent: 100000 would otherwise come out as "1e+05". The
        // bound also keeps infinity and anything too large for 64 bits away from the cast.
        if (real_ == std::trunc(real_) && std::abs(real_) < 1e15) return numberText(std::int64_t(real_));
        return numberText(real_);
    case Kind::date:
        return numberText(cutTo<std::int64_t>(real_));
    case Kind::text:
        return std::string(text());
    default:
        return {};
    }
}

std::string_view Value::text() const {
    // The view looks into the shared body and holds no count, so some value must keep that body
    // alive while it is used.
    return isText() ? std::string_view(static_cast<const TextBody*>(object_)->text) : std::string_view();
}

const Bytes& Value::bytes() const {
    static const Bytes none;
    return kind_ == Kind::bytes ? static_cast<const BytesBody*>(object_)->bytes : none;
}

const Value& Value::operator[](std::string_view name) const {
    if (!isObject()) return missing;
    const auto& body = *static_cast<const ObjectBody*>(object_);
    const int index = body.shape->indexOf(name);
    // This refers into the object's storage; adding or erasing members can leave it dangling.
    return index < 0 ? missing : body.values[std::size_t(index)];
}

bool Value::has(std::string_view name) const {
    return isObject() && static_cast<const ObjectBody*>(object_)->shape->indexOf(name) >= 0;
}

void Value::set(std::string_view name, Value value) {
    if (!isObject()) throw Error("A member can be set on an object only.");
    auto& body = *static_cast<ObjectBody*>(object_);
    const int index = body.shape->indexOf(name);
    if (index >= 0) {
        // The old value ends up in the parameter and dies with it, after the new one is in place.
        std::swap(body.values[std::size_t(index)], value);
    } else {
        // Name and value both go to the end, which keeps their indexes equal.
        body.ownShape().add(name);
        body.values.push_back(std::move(value));
    }
}

bool Value::erase(std::string_view name) {
    if (!has(name)) return false;
    auto& body = *static_cast<ObjectBody*>(object_);
    const auto index = std::size_t(body.shape->indexOf(name));
    body.ownShape().removeAt(index);
    // Held until the function returns, so the old value dies after name and slot are both gone and
    // the later members have moved down together.
    const Value dying = std::move(body.values[index]);
    body.values.erase(body.values.begin() + std::ptrdiff_t(index));
    return true;
}

Value::Members Value::members() const& {
    if (!isObject()) return {};
    const auto& body = *static_cast<const ObjectBody*>(object_);
    // Both spans look into the body, so members must not be added or erased during a walk.
    return {body.shape->names(), body.values};
}

std::string_view Value::typeName() const {
    return isObject() ? std::string_view(static_cast<const ObjectBody*>(object_)->shape->typeName()) : "";
}

const Value& Value::at(std::int64_t index) const {
    // On an object the index becomes a key: 7 reads the member "7".
    if (isObject()) return (*this)[std::string_view(numberText(index))];
    const std::span<const Value> all = items();
    return index >= 0 && std::size_t(index) < all.size() ? all[std::size_t(index)] : missing;
}

std::span<const Value> Value::items() const& {
    if (!isList()) return {};
    return static_cast<const ListBody*>(object_)->items;
}

std::vector<Value>& Value::edit() {
    if (!isList()) throw Error("Only a list has items to change.");
    return static_cast<ListBody*>(object_)->items;
}

void Value::push(Value value) { edit().push_back(std::move(value)); }

void Value::setAt(std::size_t index, Value value) {
    std::vector<Value>& all = edit();
    // With three items, index 3 appends and index 4 throws, so no gaps arise.
    if (index > all.size()) throw Error("A list grows one item at a time.");
    if (index == all.size())
        all.push_back(std::move(value));
    else
        std::swap(all[index], value);
}

void Value::eraseAt(std::size_t index) {
    std::vector<Value>& all = edit();
    // Unlike setAt, an index past the end is ignored.
    if (index >= all.size()) return;
    const Value dying = std::move(all[index]);
    all.erase(all.begin() + std::ptrdiff_t(index));
}

std::size_t Value::size() const { return isObject() ? members().size() : items().size(); }

void Value::clear() {
    std::vector<Value> dying;
    if (isList()) {
        dying.swap(edit());
    } else if (isObject()) {
        auto& body = *static_cast<ObjectBody*>(object_);
        dying.swap(body.values);
        // Takes a fresh shape instead of emptying the old one, which other objects may share. The
        // type name survives.
        body.shape = make<Shape>(std::vector<std::string>(), body.shape->typeName());
        body.shapeIsOwn = true;
    }
}

Value Value::clone() const {
    // Maps each original body to its copy, so that a list reached twice is copied once.
    std::unordered_map<const Object*, Value> copies;
    auto copy = [&](auto& self, const Value& original) -> Value {
        // Plain contents are copied as they are; texts, bytes and game objects stay shared with
        // the original.
        if (!original.isList() && !original.isObject()) return original;
        if (const auto known = copies.find(original.object_); known != copies.end()) return known->second;

        Value result = original.isList() ? list() : Value();
        if (original.isObject()) {
            const auto& body = *static_cast<const ObjectBody*>(original.object_);
            // A shape that its object may still change must not be shared.
            const Ref<Shape> shape =
                body.shapeIsOwn ? make<Shape>(body.shape->names(), body.shape->typeName()) : body.shape;
            // Starts with one empty value for each name, as instantiate demands; the real ones are
            // filled in below.
            result = Shape::instantiate(shape, std::vector<Value>(body.values.size()));
        }
        // Must come before the descent: a list that contains itself then finds its own copy here
        // instead of recursing without end. The entry shares its body with the result and so fills
        // up along with it.
        copies.emplace(original.object_, result);
        if (original.isList()) {
            for (const Value& item : original.items()) result.push(self(self, item));
        } else {
            const auto& values = static_cast<const ObjectBody*>(original.object_)->values;
            for (std::size_t i = 0; i < values.size(); ++i)
                static_cast<ObjectBody*>(result.object_)->values[i] = self(self, values[i]);
        }
        return result;
    };
    return copy(copy, *this);
}

bool Value::isSame(const Value& other) const {
    // Relies on the order of the kinds: from list onward they are compared by pointer. Texts are
    // counted too but stand before it.
    return kind_ == other.kind_ && kind_ >= Kind::list && object_ == other.object_;
}

bool Value::operator==(const Value& other) const {
    if (isText() && other.isText()) return text() == other.text();
    // Nothing equals only nothing, not 0, false or an empty text.
    if (isNothing() || other.isNothing()) return kind_ == other.kind_;
    // Has to precede the identity test, which would call two equal byte arrays different.
    if (kind_ == Kind::bytes && other.kind_ == Kind::bytes) return bytes() == other.bytes();
    if (kind_ >= Kind::list || other.kind_ >= Kind::list) return isSame(other);
    // Compared as integers, since 9007199254740992 and 9007199254740993 become the same double.
    if (kind_ == Kind::integer && other.kind_ == Kind::integer) return integer_ == other.integer_;

    // A text that is no number turns into not-a-number, which equals nothing, so "abc" differs
    // from 0. An empty text counts as 0 and thus equals false.
    const double none = std::numeric_limits<double>::quiet_NaN();
    auto number = [&](const Value& value) { return value.isText() && value.text().empty() ? 0 : value.toReal(none); };
    return number(*this) == number(other);
}

Shape::Shape(std::vector<std::string> names, std::string typeName)
    : names_(std::move(names)), typeName_(std::move(typeName)) {}

Value Shape::instantiate(const Ref<Shape>& shape, std::vector<Value> values) {
    // A missing value would let a known name index past the end of the values.
    if (values.size() != shape->names_.size()) throw Error("An object needs one value a name.");
    return {Value::Kind::object, make<ObjectBody>(shape, std::move(values)).detach()};
}

int Shape::indexOf(std::string_view name) const {
    constexpr std::size_t fewNames = 16;
    if (names_.size() <= fewNames) {
        for (std::size_t i = 0; i < names_.size(); ++i)
            if (names_[i] == name) return int(i);
        return -1;
    }
    // An empty map means that it is not built yet. For a repeated name the first place is kept, as
    // in the scan above.
    if (places_.empty())
        for (std::size_t i = 0; i < names_.size(); ++i) places_.emplace(names_[i], int(i));
    const auto place = places_.find(std::string(name));
    return place == places_.end() ? -1 : place->second;
}

void Shape::add(std::string_view name) {
    // A map already built is kept up to date. The size is taken before the name is added: with 20
    // names the new one gets place 20.
    if (!places_.empty()) places_.emplace(name, int(names_.size()));
    names_.emplace_back(name);
}

void Shape::removeAt(std::size_t index) {
    names_.erase(names_.begin() + std::ptrdiff_t(index));
    // Every later name has moved down by one, so the map is dropped and the next look-up in a
    // large shape rebuilds it.
    places_.clear();
}

}  // namespace fern
