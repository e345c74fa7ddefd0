#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "../FaceMap.h"
#include "Head.h"
#include "Picture.h"

namespace models {

// How far lashes and the open mouth reach, in face coordinates.
inline constexpr facemap::Point LashHalf = {0.36f, 0.36f}, MouthHalf = {0.13f, 0.1f};

// The edge of an open eye, from its middle, with the angle counted from the nose's side upwards.
facemap::Point EyeEdge(float angle, const Face& face = {});

// Drawn in face coordinates and bent onto the texture of the whole face, or onto that of the lids.
using FaceDrawing = std::function<void(cairo_t* pen)>;
std::shared_ptr<Picture> OnFaceTexture(int size, const FaceDrawing& draw);
std::shared_ptr<Picture> OnLidTexture(int size, const FaceDrawing& draw);

void SetInk(cairo_t* pen, const Colour& colour);
void AddOval(cairo_t* pen, double x, double y, double rx, double ry);
// A cloud that is as clear as asked at its edge and full in the middle.
void DrawCloud(cairo_t* pen, double x, double y, double rx, double ry, const Colour& colour);

// The line of a shut eye from its inner to its outer corner. It counts from the eye's middle, with
// the outer corner at larger x.
void AddLid(cairo_t* pen);

std::shared_ptr<Picture> FacePicture(const Looks& looks);
std::shared_ptr<Picture> EyePicture(const Colour& iris);

struct LashStyle {
    struct Flick {
        float share;  // where: 0 at the nose, 1 at the outer corner
        float length;
    };
    std::vector<Flick> flicks = {{0.9f, 0.15f}, {0.78f, 0.135f}, {0.66f, 0.1f}};
    float thick = 1;
    Colour colour = Colour::Hex(0x3C1B30);
    std::function<void(cairo_t*)> extra = {};  // in units of the picture
};
std::shared_ptr<Picture> LashPicture(const LashStyle& style);

struct BrowStyle {
    Colour colour = Colour::Hex(0x5E3B2A);
    float thick = 1;
    float arch = 1;  // 0 is straight
    float tilt = 0;  // the outer end's height, in tenths of the picture
    float length = 1;
};
std::shared_ptr<Picture> BrowPicture(const BrowStyle& style);
std::shared_ptr<Picture> MouthPicture();

}  // namespace models
