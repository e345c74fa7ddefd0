#pragma once

#include <optional>
#include <string>

#include "data/database/DocumentValues.h"
#include "engine/routine/Clock.h"

namespace game {

// What a child keeps when she has played on two devices. The server has what the other one sent;
// this one joins it with what is here, value by value, before it sends anything itself:
//
// 1. What changed on one side only since both last had the same is as that side has it.
// 2. What changed on both sides is as it was changed last.
// 3. But what can only grow is as high as it was on either: levels, scores, finished scenes. Of two
//    results in a level the better one counts, whole.
// 4. Each thing that a character wears is a value of its own. Whatever was put on later takes off
//    what can't be worn with it.
// 5. A value of this device's own that comes back is no change: a push of long ago has arrived. Nor
//    is, right after a push, what both had before it: she plays on both at once, and the other one
//    was sending the whole document at the same moment.
// 6. What the server lacks stays, and so does a value where the server's is of another kind. Nobody
//    takes anything out there: an older game doesn't know it, or the answer was damaged.
//
// When nobody knows what both sides last had, since the database is new or had to be repaired, the
// server's values count, and rule 3.
//
// The server tells only when the last change of all reached it. Where another device went on with
// something else since then, its older value may win under rule 2. A change that was made while
// this device's clock was behind stays, unless it still is: then both times are told by the same
// clock.
class MergeRule {
public:
    // With the time of the server's last change by this device's clock. Without one, what changed
    // on both sides stays as it is here. So it does on a device whose clock is behind when the
    // server hasn't told by how much.
    explicit MergeRule(std::optional<Date> changedThere = std::nullopt, bool isTimeTold = true)
        : m_changedThere(changedThere), m_isTimeTold(isTimeTold) {}

    // The document as it is from now on. The server's text is a JSON object.
    std::string operator()(const DocumentTexts& document, const std::string& server) const;

private:
    std::optional<Date> m_changedThere;
    bool m_isTimeTold;
};

}  // namespace game
