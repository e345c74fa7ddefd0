/*
 * Answers questions about the player's friends from the synced rows. The getters go through
 * Friend, which replaces an unknown id by an empty record, so they need no check of their own.
 * After a sync, ValidateAfterSync tells listeners that the rows are new.
 */
#include "social/friends/RelationshipStateModel.h"

#include "core/logging/Masked.h"
#include "core/utilities/ICollectionExtensions.h"

namespace game {

void SocialNetworkData::Describe(Fields& fields) {
    // Kept as a number, so renumbering the enum would change the meaning of rows already stored.
    fields("type", AsNumber(type));
    fields("id", id);
}

std::string SocialNetworkData::ToString() const {
    return EnumText(type) + ":" + id;
}

void RelationshipStateData::Describe(Fields& fields) {
    fields("id", id);
    fields("socialNetworks", socialNetworks);
    fields("name", name);
    fields("progress", progress);
    fields("image", image);
    fields("requestCount", requestCount);
    fields("timeFromLastRequest", timeFromLastRequest);
}

std::string RelationshipStateData::ToLogString() const {
    return fmt::format(
        "[RelationshipStateData: id={}, socialNetworks={}, name={}, progress={}, image={}, "
        "requestCount={}, timeFromLastRequest={}]",
        id, ICollectionExtensions::ArrayString(socialNetworks), name, TextOf(progress),
        TextOf(image), requestCount, timeFromLastRequest);
}

void RelationshipStateModel::Inject(Injector& injector) {
    SharedStateModel::Inject(injector);
    injector(progressStateModel);
    injector(relationshipsUpdateSignal);
}

std::string RelationshipStateModel::GetFriendName(const std::string& id) const {
    return Friend(id).name;
}

int RelationshipStateModel::GetFriendMaxLevel(const std::string& id) const {
    return Friend(id).progress.maxLevel;
}

int RelationshipStateModel::GetFriendTopScore(const std::string& id) const {
    return Friend(id).progress.topScore;
}

// Two cases end in the same empty text: an unknown friend and a friend without an image.
std::string RelationshipStateModel::GetFriendImage(const std::string& id) const {
    return Friend(id).image.value_or(AssetData()).value;
}

std::string RelationshipStateModel::GetFriendFBNetworkId(const std::string& id) const {
    // The first account counts, whatever its type; without accounts the id is empty.
    const auto accounts = Friend(id).socialNetworks;
    const std::string account = accounts.empty() ? "" : accounts.front().id;
    Console::Log("Friend State " + Masked("id=" + account));
    return account;
}

// One pass keeps the lowest score at or above the player's and the highest below it. With 500
// against 300, 900 and 600, ahead goes from 900 to 600, behind is 300, and the friend with 600 is
// returned. An equal score counts as ahead. The pointers lead into the model's list, so the result
// is copied out.
std::optional<RelationshipStateData> RelationshipStateModel::GetNextFriendByScore() const {
    const int mine = progressStateModel->GetState().topScore;
    const RelationshipStateData *ahead = nullptr, *behind = nullptr;
    for (const RelationshipStateData& one : _sharedStateItems) {
        const int score = one.progress.topScore;
        // Of equal ones, the last ahead of her and the first behind.
        if (score >= mine && (!ahead || score <= ahead->progress.topScore)) ahead = &one;
        if (score < mine && (!behind || score > behind->progress.topScore)) behind = &one;
    }
    if (ahead) return *ahead;
    if (behind) return *behind;
    Console::Log("RelationshipStateModel.GetNextFriendByScore - Could not find any friends");
    return std::nullopt;
}

bool RelationshipStateModel::ValidateAfterSync() {
    // The base does its part first, so listeners of the signal find it done when they read the
    // friends.
    SharedStateModel::ValidateAfterSync();
    Console::Log("Received new relationship data");
    relationshipsUpdateSignal->Dispatch();
    return true;
}

}  // namespace game
