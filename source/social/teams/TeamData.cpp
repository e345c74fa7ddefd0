/*
 * Pairs the members of the team documents with their JSON keys and turns the documents into text.
 * Each Describe lists the pairs, and the ToString and ToLogString methods hand the object to
 * ToJson. A key renamed here no longer matches the documents that are exchanged. Medals have no
 * members of their own: GetMedals looks them up among the team's properties.
 */
#include "social/teams/TeamData.h"

#include "core/document/JsonText.h"
#include "core/document/NumberText.h"

namespace game {

void TeamInfo::Describe(Fields& fields) {
    fields("id", id);
    fields("name", name);
    fields("fansCount", fansCount);
    fields("countryId", countryId);
    fields("assets", assets);
}

std::string TeamInfo::ToString() const {
    return ToJson(*this);
}

void TeamData::Describe(Fields& fields) {
    fields("id", id);
    // Dereferenced, so teamInfo must not be null; the member's default value provides one.
    fields("teamInfo", *teamInfo);
    fields("fansCount", fansCount);
    fields("score", score);
    fields("rankChange", rankChange);
    fields("properties", properties);
}

std::string TeamData::ToString() const {
    return ToJson(*this);
}

GenericPropertyData TeamData::GetProperty(const std::string& propertyId) const {
    // The first match wins if an id occurs twice.
    for (const GenericPropertyData& property : properties)
        if (property.id == propertyId) return property;
    return {};
}

int TeamData::GetMedals(TeamMedalType medalType) const {
    // For gold, a property of that name with the value "3" gives 3; a missing one, or text that is
    // no number, gives 0.
    return ParseInt(GetProperty(EnumText(medalType)).value).value_or(0);
}

void TeamStateData::Describe(Fields& fields) {
    fields("teamInfo", *teamInfo);
    fields("id", id);
    fields("score", score);
    fields("fansCount", fansCount);
    fields("playerName", playerName);
    fields("playerImage", playerImage);
}

std::string TeamStateData::ToLogString() const {
    return ToJson(*this);
}

void RankChange::Describe(Fields& fields) {
    fields("teamRank", teamRank);
    fields("previousTeamRank", previousTeamRank);
    fields("playerRank", playerRank);
    fields("previousPlayerRank", previousPlayerRank);
}

std::string RankChange::ToString() const {
    return ToJson(*this);
}

void TopData::Describe(Fields& fields) {
    fields("topPlayers", topPlayers);
    fields("topTeams", topTeams);
}

}  // namespace game
