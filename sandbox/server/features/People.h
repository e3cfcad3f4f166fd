#pragma once

#include "sandbox/server/Player.h"

// The other players: those of the table "people", whom nobody plays, and who is whose neighbour. Rules get anybody's
// record from `World::player`.
namespace fern::sandbox {

constexpr std::string_view accountPrefix = "AP-GP-";  // of the ids of social accounts

bool isVillagePerson(const std::string& id, const ContentFiles& content);  // stands in the table, with a village
bool isPlayedByNobody(const std::string& id, const ContentFiles& content);
Player makePerson(const std::string& id, const ContentFiles& content, std::int64_t now);
Player makeTutor(const ContentFiles& content, std::int64_t now);  // hers is the whole valley, and it never changes

// On the slot that the game gives them too, or without one when none is free. Nothing happens for one who is a
// neighbour already.
void addNeighbour(Player& player, const std::string& id, const ContentFiles& content);

}  // namespace fern::sandbox
