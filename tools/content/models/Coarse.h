#pragma once

#include <cstdint>
#include <vector>

#include "Model.h"

namespace models {

// The same part in fewer triangles, for where it is seen from afar.
struct CoarseForm {
    // In metres. Nothing of the part lies further off: neither its surface, nor what is painted on
    // it, nor where bones and shapes move it.
    float error = 0;
    // For each piece, with corners among the piece's own vertices.
    std::vector<std::vector<std::uint32_t>> triangles;
};

// The finest first; none where there is little to be saved.
std::vector<CoarseForm> Coarsen(const Part& part);

}  // namespace models
