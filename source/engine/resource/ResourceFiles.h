#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <vector>

namespace engine {

// The files that are resources. They are looked for when somebody first asks for one; from then on
// none may come or go.
class ResourceFiles {
public:
    // Path without ending -> ending -> file.
    using Index = std::map<std::string, std::map<std::string, std::string>>;

    // Those below these folders that end in one of these ways; an earlier folder hides the same
    // name in later ones.
    static void SetPlaces(std::vector<std::filesystem::path> folders,
                          std::vector<std::string> endings);
    // Lets another core look for them: there are thousands.
    static void FindAhead();
    static const Index& All();
};

}  // namespace engine
