/*
 * Holds the state of the rating dialog and saves it whenever a setter is called. The setters all
 * go through Store, which writes the field and then calls Save of the StateModel base. Describe
 * links each field to the name it goes by outside the struct.
 */
#pragma once

#include <string>

#include "data/models/StateModel.h"

namespace game {

// What the dialog that asks for a rating remembers.
struct RateUsStateData : IStateData {
    int satisfactionPoints = 0;
    bool neverShow = false;
    // A date so far back that a state without any display looks long past.
    std::string lastDisplayed = "0001-01-01T00:00:00Z";
    std::string lastUpdateVersion;

    // A new field has to be listed here too, or whatever works through Fields won't know of it.
    void Describe(Fields& fields) override {
        fields("satisfactionPoints", satisfactionPoints);
        fields("neverShow", neverShow);
        fields("lastDisplayed", lastDisplayed);
        fields("lastUpdateVersion", lastUpdateVersion);
    }
    std::string GetStateName() const override { return "rateUsState"; }
    std::string ToLogString() const override { return "RateUsState: " + ToJson(*this); }
};

// Every change is saved at once.
class RateUsStateModel : public StateModel<RateUsStateData> {
public:
    int SatisfactionPoints() const { return _data.satisfactionPoints; }
    void SetSatisfactionPoints(int points) { Store(_data.satisfactionPoints, points); }
    void ResetSatisfactionPoints() { SetSatisfactionPoints(0); }
    bool NeverShow() const { return _data.neverShow; }
    void SetNeverShow(bool never) { Store(_data.neverShow, never); }
    const std::string& LastDisplayed() const { return _data.lastDisplayed; }
    void SetLastDisplayed(const std::string& date) { Store(_data.lastDisplayed, date); }
    const std::string& LastUpdateVersion() const { return _data.lastUpdateVersion; }
    void SetLastUpdateVersion(const std::string& version) {
        Store(_data.lastUpdateVersion, version);
    }

private:
    // The field must be one of _data, given by reference, so that the save that follows holds the
    // new value. An unchanged value is saved as well.
    template <class T>
    void Store(T& field, const T& value) {
        field = value;
        Save();
    }
};

}  // namespace game
