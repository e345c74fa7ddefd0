#pragma once

#include <string>
#include <vector>

#include "data/models/IConfigData.h"

namespace game {

// A binding of the contexts in text form: class names, and the names of its options.
struct BindingData {
    std::string Bind;
    std::string To;
    std::vector<std::string> Options;

    void Describe(Fields& fields);
    std::string ToString() const;
};

// A row of the framework's own table, "vesk_config".
struct VESKConfigData : IConfigData {
    std::string id;
    std::vector<BindingData> bindings;

    void Describe(Fields& fields) override;
    std::string GetTableName() const override { return "vesk_config"; }
    std::string GetId() const override { return id; }
    std::string ToLogString() const override;
};

}  // namespace game
