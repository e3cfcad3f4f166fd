/*
 * Turns AMF3 bytes into a Value and back. A marker byte tells the kind; for texts and compound
 * values the lowest bit of the head after it tells new content from a reference to something
 * earlier. Reader and writer number texts, objects and class descriptions in three tables, in the
 * order of the stream, so both must add entries at the same moments. The tables live as long as
 * one reader or writer, and the two functions at the end make a fresh one for a single value.
 */
#include <bit>
#include <unordered_map>

#include "platform/base/Errors.h"
#include "platform/io/Formats.h"
#include "platform/io/ShapeTable.h"

namespace fern {

namespace {

// Reader and writer recurse for nested values, so this bounds the stack they take. Level 200
// passes, level 201 throws.
constexpr int deepest = 200;
// Files name a member by two bytes that refer to a text, but every object of a new shape keeps a copy.
constexpr std::size_t longestName = 1000;

// AMF3 gives 7 and 0x0B to its XML kinds, which have no name here and no case in readBody.
enum Marker : std::uint8_t {
    undefinedMarker,
    nullMarker,
    falseMarker,
    trueMarker,
    integerMarker,
    doubleMarker,
    stringMarker,
    dateMarker = 0x08,
    arrayMarker,
    objectMarker,
    byteArrayMarker = 0x0C,
    intVectorMarker,
    uintVectorMarker,
    doubleVectorMarker,
    objectVectorMarker,
    dictionaryMarker,
};

// Integers have 29 bits; what needs more travels as a real.
constexpr std::int64_t smallestInteger = -(1 << 28), largestInteger = (1 << 28) - 1;

class Amf3Reader {
public:
    explicit Amf3Reader(std::span<const std::uint8_t> bytes)
        : place_(bytes.data()), end_(bytes.data() + bytes.size()) {}

    Value read() {
        switch (const std::uint8_t marker = readByte()) {
        case undefinedMarker:
        case nullMarker:
            return {};
        case falseMarker:
            return false;
        case trueMarker:
            return true;
        case integerMarker:
            // The shift up puts bit 28 where an int has its sign, and the shift down copies it
            // through the upper bits: 0x1FFFFFFF becomes -1, and 5 stays 5.
            return int(readU29() << 3) >> 3;
        case doubleMarker:
            return readDouble();
        case stringMarker:
            return readText();
        default:
            return readShared(marker);
        }
    }

private:
    // A class description. Its names are views of texts in texts_, in the order in which the
    // sealed values follow.
    struct Traits {
        std::string_view typeName;
        std::vector<std::string_view> names;
        Ref<Shape> shape;  // when all names are known beforehand
    };

    // What a file may refer to again: by its number in the order of appearance.
    Value readShared(std::uint8_t marker) {
        // An even head is a reference: 4 means object number 2. An odd one brings content: 5
        // leaves 2 for readBody, as a length or as further flags.
        const std::uint32_t head = readU29();
        if (!(head & 1)) return earlier(objects_, head >> 1);

        if (++depth_ > deepest) fail("it is nested too deeply");
        // The number is taken before the body is read, since an outer thing precedes its inner
        // ones in the table. An index is kept, not a reference, because the body can make objects_
        // grow and move.
        const std::size_t number = objects_.size();
        objects_.emplace_back();  // stays empty while the thing is read, so that nothing holds itself
        Value value = readBody(marker, head >> 1);
        objects_[number] = value;
        --depth_;
        return value;
    }

    Value readBody(std::uint8_t marker, std::uint32_t head) {
        switch (marker) {
        case dateMarker:
            return Value::date(readDouble());
        case arrayMarker:
            return readArray(head);
        case objectMarker:
            return readObject(head);
        case byteArrayMarker: {
            const std::uint8_t* bytes = take(head);
            return Bytes(bytes, bytes + head);
        }
        case intVectorMarker:
            return readVector(head, 4, [&] { return Value(std::int32_t(readBigEndian<std::uint32_t>())); });
        case uintVectorMarker:
            return readVector(head, 4, [&] { return Value(readBigEndian<std::uint32_t>()); });
        case doubleVectorMarker:
            return readVector(head, 8, [&] { return Value(readDouble()); });
        case objectVectorMarker:
            readByte();  // whether its length is fixed
            readText();  // the class of its items
            return readItems(head);
        case dictionaryMarker:
            return readDictionary(head);
        default:
            fail("it holds a value of unknown kind");
        }
    }

    // Named members come first, up to an empty name, then count numbered items. Without names the
    // result is a list. Otherwise it is an object with the numbered items as members too: x and
    // two items give x, 0 and 1.
    Value readArray(std::uint32_t count) {
        Value named;
        for (Value name = readName(); !name.text().empty(); name = readName()) {
            if (named.isNothing()) named = Value::object();
            named.set(name.text(), read());
        }
        if (named.isNothing()) return readItems(count);

        expect(count);
        for (std::uint32_t i = 0; i < count; ++i) named.set(std::to_string(i), read());
        return named;
    }

    Value readItems(std::uint32_t count) { return Value::list(readValues(count)); }

    // The values are announced in promised_ together and taken back one by one, just before each
    // is read. With 10 bytes left, a list of 8 keeps 7 promised during its first item, so a list
    // inside that item cannot claim the bytes those 7 need.
    std::vector<Value> readValues(std::size_t count) {
        expect(count);
        promised_ += count;
        std::vector<Value> values;
        values.reserve(count);
        for (; count > 0; --count) {
            --promised_;
            values.push_back(read());
        }
        return values;
    }

    template<class Item>
    Value readVector(std::uint32_t count, std::size_t itemSize, Item readItem) {
        readByte();  // whether its length is fixed
        // Checked in bytes, before memory is reserved: 100 doubles need 800. The items hold no
        // others, so nothing has to be promised.
        expect(count * itemSize);
        std::vector<Value> items;
        items.reserve(count);
        for (std::uint32_t i = 0; i < count; ++i) items.push_back(readItem());
        return Value::list(std::move(items));
    }

    Value readDictionary(std::uint32_t count) {
        readByte();  // whether its keys are held weakly
        expect(std::size_t(count) * 2);
        Value dictionary = Value::object();
        for (std::uint32_t i = 0; i < count; ++i) {
            // The key is read in a statement of its own, since C++ does not fix the order in which
            // arguments are evaluated, and the value follows the key in the stream.
            const Value key = read();
            if (!key.isText() && !key.isNumber()) fail("a dictionary has a key that is neither text nor number");
            dictionary.set(checkedName(key).toText(), read());
        }
        return dictionary;
    }

    // An odd head describes a new class, an even one gives the number of an earlier one. The
    // sealed values follow, and for a dynamic class then pairs of name and value up to an empty
    // name.
    Value readObject(std::uint32_t head) {
        const std::size_t number = head & 1 ? readTraits(head >> 1) : head >> 1;
        if (number >= traits_.size()) fail("it refers to a class that it has not described");

        // traits_ is indexed anew at each use: an inner object can add a class and move the table,
        // which would leave a reference dangling.
        std::vector<Value> values = readValues(traits_[number].names.size());
        if (traits_[number].shape) return Shape::instantiate(traits_[number].shape, std::move(values));

        // A copy, so that the extra names of this object do not stick to its class.
        std::vector<std::string_view> names = traits_[number].names;
        for (Value name = readName(); !name.text().empty(); name = readName()) {
            names.push_back(name.text());
            values.push_back(read());
        }
        return Shape::instantiate(shapeOf(names, traits_[number].typeName), std::move(values));
    }

    // The head has lost two flag bits by now. A stream number of 43 arrives here as 10: not
    // private, dynamic, and 10 >> 2 = 2 sealed names.
    std::size_t readTraits(std::uint32_t head) {
        if (head & 1) fail("it holds an object in a private form");
        const bool isDynamic = head & 2;
        const std::uint32_t count = head >> 2;

        Traits traits;
        traits.typeName = readText().text();
        expect(count);
        traits.names.reserve(count);
        for (std::uint32_t i = 0; i < count; ++i) traits.names.push_back(readName().text());
        if (!isDynamic) traits.shape = shapeOf(traits.names, traits.typeName);
        // This happens before readObject reads the values, so an object of the same class among
        // them can already refer to it.
        traits_.push_back(std::move(traits));
        return traits_.size() - 1;
    }

    Ref<Shape> shapeOf(std::span<const std::string_view> names, std::string_view typeName) {
        Ref<Shape> shape = shapes_.find(names, typeName);
        if (!shape) fail("an object has two members of one name");
        return shape;
    }

    Value readName() { return checkedName(readText()); }
    Value checkedName(Value name) const {
        if (name.text().size() > longestName) fail("the name of a member is too long");
        return name;
    }

    // The table of texts keeps each one alive while the file is read.
    Value readText() {
        const std::uint32_t head = readU29();
        if (!(head & 1)) return earlier(texts_, head >> 1);
        const std::size_t length = head >> 1;
        const std::string_view text(reinterpret_cast<const char*>(take(length)), length);
        if (text.empty()) return emptyText_;  // never enters the table
        return texts_.emplace_back(text);
    }

    // Serves texts and objects. A thing still being read has its place in objects_ but no value
    // yet, and that emptiness gives away a reference from inside it.
    const Value& earlier(const std::vector<Value>& table, std::size_t number) const {
        if (number >= table.size()) fail("it refers to something that it does not hold");
        if (table[number].isNothing()) fail("something in it holds itself");
        return table[number];
    }

    double readDouble() { return std::bit_cast<double>(readBigEndian<std::uint64_t>()); }

    template<class T>
    T readBigEndian() {
        T number = 0;
        // The order of the declarations matters: take moves place_ past the number, and end is set
        // from it afterwards.
        for (const std::uint8_t *byte = take(sizeof(T)), *end = place_; byte != end; ++byte)
            number = number << 8 | *byte;
        return number;
    }

    // 7 bits a byte, 8 in the fourth; the top bit says that another byte follows.
    std::uint32_t readU29() {
        std::uint32_t number = 0;
        for (int i = 0; i < 3; ++i) {
            const std::uint8_t byte = readByte();
            number = number << 7 | (byte & 0x7F);
            // The bytes 0x81 0x00 give 1 << 7 | 0 = 128.
            if (byte < 0x80) return number;
        }
        return number << 8 | readByte();
    }

    std::uint8_t readByte() { return *take(1); }

    // Whatever the reader consumes passes through here, so place_ cannot get beyond end_.
    const std::uint8_t* take(std::size_t count) {
        expect(count);
        return std::exchange(place_, place_ + count);
    }

    // Every item takes a byte at least, so that a count can be trusted once this has passed. Those that are still to
    // come at the levels above count as well: nested lists cannot each lay claim to the whole rest.
    void expect(std::size_t count) const {
        if (promised_ + count > std::size_t(end_ - place_)) fail("it ends too early");
    }

    [[noreturn]] void fail(const char* reason) const {
        throw Error(std::string("Unreadable AMF3 data: ") + reason + ".");
    }

    const std::uint8_t* place_;
    const std::uint8_t* end_;
    int depth_ = 0;
    std::size_t promised_ = 0;
    // A member, because Traits keep views of texts for longer than the Value that readText
    // returned.
    const Value emptyText_ = "";
    std::vector<Value> texts_;
    std::vector<Value> objects_;
    std::vector<Traits> traits_;
    ShapeTable shapes_;
};

class Amf3Writer {
public:
    void write(const Value& value) {
        switch (value.kind()) {
        case Value::Kind::nothing:
            return put(nullMarker);
        case Value::Kind::boolean:
            return put(value.isTrue() ? trueMarker : falseMarker);
        case Value::Kind::integer:
            return writeInteger(value.toInt64());
        case Value::Kind::real:
            put(doubleMarker);
            return writeDouble(value.toReal());
        case Value::Kind::text:
            put(stringMarker);
            return writeText(value.text());
        case Value::Kind::date:
            put(dateMarker);
            // A head of 1 means new content and nothing more. The date still takes a number,
            // because the reader gives it one: in a list that holds a date and then a list, the
            // three are 0, 1 and 2.
            writeU29(1);
            ++objectCount_;
            return writeDouble(value.toReal());
        case Value::Kind::game:
            throw Error("AMF3 has no place for game objects.");
        default:
            writeShared(value);
        }
    }

    Bytes bytes;

private:
    // While isOpen is set the content is still being written, so meeting the value again means a
    // loop. Afterwards it is a plain reference.
    struct Earlier {
        std::uint32_t number;
        bool isOpen;
    };

    void writeShared(const Value& value) {
        put(value.isList() ? arrayMarker : value.isObject() ? objectMarker : byteArrayMarker);
        // The number comes from objectCount_, not from the size of the map, which does not contain
        // the dates.
        const auto [earlier, isNew] = objects_.try_emplace(value.identity(), Earlier{objectCount_, true});
        if (!isNew) {
            if (earlier->second.isOpen) throw Error("A value that holds itself cannot be written.");
            return writeU29(earlier->second.number << 1);
        }
        ++objectCount_;
        if (++depth_ > deepest) throw Error("The value is nested too deeply for AMF3.");
        if (value.isList())
            writeList(value);
        else if (value.isObject())
            writeObject(value);
        else
            writeRaw(value.bytes());
        --depth_;
        // Looked up again, because inner values can make the map grow, and that invalidates its
        // iterators.
        objects_[value.identity()].isOpen = false;
    }

    void writeList(const Value& list) {
        writeLength(list.size());
        writeText("");  // no named items
        for (const Value& item : list.items()) write(item);
    }

    // All members are sealed, so that the objects of one shape name them once.
    void writeObject(const Value& object) {
        // The lengths keep different lists of names apart: ab, c gives 2:ab1:c, while a, bc gives
        // 1:a2:bc.
        std::string description(object.typeName());
        for (const auto [name, value] : object.members()) ((description += std::to_string(name.size())) += ':') += name;

        const auto [known, isNew] = traits_.try_emplace(std::move(description), std::uint32_t(traits_.size()));
        if (isNew) {
            // Three members pass 25, which writeLength turns into 51: the count above four bits
            // for new object, new class, not private and not dynamic.
            writeLength(object.size() << 3 | 1);
            writeText(object.typeName());
            for (const auto [name, value] : object.members()) writeText(name);
        } else {
            // Class number 2 gives 9: a new object of a known class.
            writeU29(known->second << 2 | 1);
        }
        for (const auto [name, value] : object.members()) write(value);
    }

    void writeInteger(std::int64_t number) {
        if (number < smallestInteger || number > largestInteger) {
            put(doubleMarker);
            return writeDouble(double(number));
        }
        put(integerMarker);
        writeU29(std::uint32_t(number) & 0x1FFFFFFF);
    }

    // Text values, type names and member names share one table, as in readText. The empty text
    // stays out of it on both sides; otherwise the numbers of later texts would differ.
    void writeText(std::string_view text) {
        const auto known = texts_.find(text);
        if (known != texts_.end()) return writeU29(known->second << 1);
        if (!text.empty()) texts_.emplace(text, std::uint32_t(texts_.size()));
        writeRaw(asBytes(text));
    }

    void writeRaw(std::span<const std::uint8_t> content) {
        writeLength(content.size());
        bytes.insert(bytes.end(), content.begin(), content.end());
    }

    // One of the 29 bits marks new content, which leaves 28 for the length: the largest one gives
    // 0x1FFFFFFF.
    void writeLength(std::size_t length) {
        if (length > std::size_t(largestInteger)) throw Error("The value is too large for AMF3.");
        writeU29(std::uint32_t(length << 1 | 1));
    }

    void writeDouble(double number) {
        const auto bits = std::bit_cast<std::uint64_t>(number);
        for (int shift = 56; shift >= 0; shift -= 8) put(std::uint8_t(bits >> shift));
    }

    // Expects a number below 2^29. From 2^21 on the last byte holds 8 bits instead of 7, so the
    // other shifts become 22, 15 and 8. The casts drop the bits that earlier bytes already hold.
    void writeU29(std::uint32_t number) {
        const bool hasFourBytes = number >= 1 << 21;
        if (hasFourBytes) put(std::uint8_t(number >> 22 | 0x80));
        if (number >= 1 << 14) put(std::uint8_t(number >> (hasFourBytes ? 15 : 14) | 0x80));
        if (number >= 1 << 7) put(std::uint8_t(number >> (hasFourBytes ? 8 : 7) | 0x80));
        put(std::uint8_t(hasFourBytes ? number : number & 0x7F));
    }

    void put(std::uint8_t byte) { bytes.push_back(byte); }

    int depth_ = 0;
    std::uint32_t objectCount_ = 0;
    std::unordered_map<std::string_view, std::uint32_t> texts_;  // they belong to the value that is written
    std::unordered_map<const void*, Earlier> objects_;
    std::unordered_map<std::string, std::uint32_t> traits_;
};

}  // namespace

// Bytes after the first value stay unread. Empty input throws, like data cut short.
Value readAmf3(std::span<const std::uint8_t> bytes) { return Amf3Reader(bytes).read(); }

Bytes writeAmf3(const Value& value) {
    Amf3Writer writer;
    writer.write(value);
    return std::move(writer.bytes);
}

}  // namespace fern
