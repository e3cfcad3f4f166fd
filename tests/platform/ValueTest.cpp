/*
 * Pins down how the dynamic Value type converts, compares, shares and stores its data. Reading is
 * lenient: a wrong type or an absent member gives a fallback and no error. Lists and objects are
 * handled by reference until they are cloned.
 */
#include <gtest/gtest.h>

#include <limits>

#include "platform/base/Value.h"

using namespace fern;

// The text "undefined" counts as missing, so toInt(7) returns its fallback, and indexing into
// something absent can go on to any depth. The number 5 finds the member named "5". Conversion to
// integers cuts 4.99 to 4 and stops at the limits of the type: 1e300 becomes the largest int, -3
// becomes 0 unsigned.
TEST(Value, ReadsLoosely) {
    const Value row{{"id", "wheat"}, {"limit", "4"}, {"price", 4.99}, {"unset", "undefined"}, {"5", "five"}};
    EXPECT_EQ("wheat", row["id"].text());
    EXPECT_EQ(4, row["limit"].toInt());
    EXPECT_EQ("4.99", row["price"].toText());
    EXPECT_EQ(4, row["price"].toInt());
    EXPECT_TRUE(row["unset"].isMissing());
    EXPECT_FALSE(row["unset"].isSet());
    EXPECT_EQ(7, row["unset"].toInt(7));
    EXPECT_TRUE(row["nowhere"]["deeper"][3].isNothing());
    EXPECT_EQ("five", row[5].text());
    EXPECT_EQ(std::numeric_limits<int>::max(), Value(1e300).toInt());
    EXPECT_EQ(0u, Value(-3).toUnsigned());
    EXPECT_EQ("-0.5", Value(-0.5).toText());
}

// A number meets a text by its numeric value, two texts meet character by character, so "5"
// differs from "5.0". Null equals null but not 0, and lists are equal just when they are the same
// list.
TEST(Value, ComparesLoosely) {
    const Value list = Value::list({1}), other = Value::list({1});
    const struct {
        Value a, b;
        bool equal;
    } cases[] = {{5, "5", true},     {5, 5.0, true},       {true, 1, true},         {"5", "5.0", false},
                 {0, "", true},      {nullptr, 0, false},  {"abc", 0, false},       {nullptr, nullptr, true},
                 {list, list, true}, {list, other, false}, {"wheat", "wheat", true}};
    for (const auto& c : cases) EXPECT_EQ(c.equal, c.a == c.b) << c.a.toText() << " and " << c.b.toText();
}

TEST(Value, SharesUntilItIsCloned) {
    Value shared = Value::list({1});
    const Value row{{"first", shared}, {"second", shared}};
    // The clone is deep but keeps the sharing inside: both members of the copy are again one list,
    // and an object that contains itself becomes a copy that contains itself.
    const Value copy = row.clone();
    shared.push(2);
    EXPECT_EQ(2u, row["second"].size());
    EXPECT_EQ(1u, copy["second"].size());
    EXPECT_TRUE(copy["first"].isSame(copy["second"]));

    Value self = Value::object();
    self.set("me", self);
    const Value circle = self.clone();
    EXPECT_TRUE(circle["me"].isSame(circle));
    // Emptying both objects breaks the rings in which they hold themselves. The temporary Value
    // shares its content with the const one, so clearing it clears that too.
    self.clear();
    Value(circle).clear();
}

// Both objects begin with one Shape, but adding and erasing in the first leaves the second at two
// members. Members are listed in their order, new ones last.
TEST(Value, ObjectsKeepTheirMembersApart) {
    const Ref<Shape> shape = make<Shape>(std::vector<std::string>{"a", "b"});
    Value first = Shape::instantiate(shape, {1, 2});
    const Value second = Shape::instantiate(shape, {3, 4});
    first.set("c", 5);
    EXPECT_TRUE(first.erase("a"));
    EXPECT_FALSE(first.erase("a"));
    std::string names;
    for (auto [name, value] : first.members()) names += std::string(name) + value.toText();
    EXPECT_EQ("b2c5", names);
    EXPECT_EQ(2u, second.size());

    Value large = Value::object();
    for (int i = 0; i < 100; ++i) large.set(std::to_string(i), i);
    EXPECT_EQ(73, large["73"].toInt());
    // Erasing from the middle of a large object must not upset the lookup of the members behind
    // it.
    large.erase("20");
    EXPECT_EQ(73, large["73"].toInt());
    EXPECT_FALSE(large.has("20"));
}
