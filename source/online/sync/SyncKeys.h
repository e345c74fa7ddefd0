#pragma once

#include "core/Namespace.h"

// The members of what the sync sends and receives. What the database keeps of them has the same
// names there.
namespace game {

inline constexpr const char* keyPlayerId = "playerId";
inline constexpr const char* keyToken = "token";
// Of which time the data is that is here.
inline constexpr const char* keyLastStateUpdate = "lastStateUpdate";
inline constexpr const char* keyLastConfigUpdate = "lastConfigUpdate";
inline constexpr const char* keyLastSharedStateUpdate = "lastSharedStateUpdate";
inline constexpr const char* keyPlayerCreateDate = "createdDate";
inline constexpr const char* keyMaxProgress = "maxProgress";
inline constexpr const char* keyServerTime = "serverTime";
inline constexpr const char* keyRunFullSync = "runFullSync";
// Rows by the names of their tables, and the player's documents by theirs.
inline constexpr const char* keyGameData = "gameData";
inline constexpr const char* keySharedStateData = "sharedData";
inline constexpr const char* keyListStateData = "listStateData";
inline constexpr const char* keyPlayerData = "playerData";

}  // namespace game
