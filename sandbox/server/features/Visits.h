#pragma once

#include "sandbox/server/Request.h"

// The energy for helping is counted for each village, and comes back all at once.
namespace fern::sandbox {

constexpr std::string_view tutorId = "vek-quorvel";

// {energy, last_energy_replenish_time}, up to date; a change to it is kept.
Value helpEnergyFor(Request& request, const Value& hostId);
void spendHelpEnergy(Request& request, const Value& hostId);  // a point of it
void sendHelpEnergy(Request& request, const Value& hostId);

void settleAnsweredHelp(Request& next);  // what the host has said to a visitor holds once another request follows

}  // namespace fern::sandbox
