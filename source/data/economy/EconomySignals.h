#pragma once

#include <vector>

#include "data/economy/ItemConfigData.h"
#include "data/economy/MysteryBoxData.h"
#include "engine/ioc/Signal.h"

// What happens to the player's possessions and progress.
namespace game {

struct CurrencyStateData;

// Before a balance changes, with the amount; not when it doesn't suffice.
class CurrencyIncreasingSignal : public Signal<GameElementData> {};
class CurrencyDecreasingSignal : public Signal<GameElementData> {};
// After a balance has changed.
class UpdateCurrencySignal : public Signal<const CurrencyStateData&> {};
// Somebody asks for a currency that the player has never had.
class InsufficientCurrencySignal : public Signal<const CurrencyStateData&> {};
// With those that are not met.
class RestrictionsNotMetSignal : public Signal<std::vector<GameElementData>> {};

// Gives these to the player; they are there when the dispatch returns.
class CollectGameElementsSignal : public Signal<std::vector<GameElementData>> {};
// After an item of the type Reward was bought with game currency.
class RewardItemBoughtSignal : public Signal<ItemConfigData> {};
// Opens a box that the player owns.
class OpenMysteryBoxSignal : public Signal<ItemConfigData> {};
// Gives the rewards of an opened box once more.
class DoubleUpMysteryBoxSignal : public Signal<MysteryBoxData> {};

// With the level's number, the index of the rank and the score.
class FirstWinInLevelSignal : public Signal<int> {};
class RankUpSignal : public Signal<int> {};
class TopScoreSignal : public Signal<int> {};
// A sync has changed the player's progress.
class SocialProgressUpdatedSignal : public Signal<> {};

}  // namespace game
