#include "Hair.h"

#include <cmath>
#include <glm/gtc/constants.hpp>

#include "Head.h"
#include "Shapes.h"

namespace models {
namespace {

constexpr float Pi = glm::pi<float>();

using V = glm::vec3;

const HairStyle BrideStyles[] = {
    // 1: long and loose, parted at the side.
    {.locks =
         {// The fringe sweeps from the parting to both temples.
          {{{0.3f, 0.98f, 0.35f},
            {0.02f, 0.86f, 0.72f},
            {-0.36f, 0.6f, 0.9f},
            {-0.78f, 0.2f, 0.76f},
            {-0.97f, -0.3f, 0.5f}},
           0.3f,
           0.12f},
          {{{0.3f, 1.0f, 0.3f},
            {-0.1f, 1.0f, 0.58f},
            {-0.58f, 0.72f, 0.7f},
            {-0.95f, 0.25f, 0.5f},
            {-1.08f, -0.45f, 0.28f}},
           0.3f,
           0.13f},
          {{{0.3f, 0.98f, 0.35f},
            {0.5f, 0.8f, 0.7f},
            {0.74f, 0.45f, 0.76f},
            {0.95f, 0.0f, 0.55f},
            {1.0f, -0.45f, 0.42f}},
           0.26f,
           0.11f},
          // Down the sides and the back.
          {{{0.7f, 0.75f, 0.1f},
            {1.02f, 0.2f, 0.1f},
            {1.08f, -0.5f, 0.1f},
            {0.98f, -1.2f, 0.12f},
            {1.06f, -1.9f, 0.16f},
            {0.92f, -2.35f, 0.2f}},
           0.34f,
           0.17f,
           true},
          {{{0.5f, 0.8f, -0.4f},
            {0.92f, 0.2f, -0.5f},
            {0.95f, -0.7f, -0.55f},
            {0.82f, -1.5f, -0.5f},
            {0.9f, -2.2f, -0.42f},
            {0.74f, -2.75f, -0.4f}},
           0.42f,
           0.2f,
           true},
          {{{0.15f, 0.9f, -0.5f},
            {0.36f, 0.3f, -0.98f},
            {0.42f, -0.7f, -0.95f},
            {0.36f, -1.6f, -0.74f},
            {0.42f, -2.4f, -0.66f},
            {0.26f, -3.0f, -0.62f}},
           0.46f,
           0.2f,
           true},
          {{{0, 0.95f, -0.4f},
            {0, 0.3f, -1.05f},
            {0, -0.8f, -1.02f},
            {0.03f, -1.8f, -0.82f},
            {-0.03f, -2.6f, -0.76f},
            {0, -3.1f, -0.7f}},
           0.44f,
           0.2f}}},
    // 2: a bun on top with soft strands beside the face.
    {.locks = {{{{0.05f, 1.02f, 0.3f},
                 {0.3f, 0.88f, 0.66f},
                 {0.66f, 0.55f, 0.78f},
                 {0.95f, 0.05f, 0.55f},
                 {0.96f, -0.5f, 0.48f},
                 {0.84f, -0.95f, 0.5f}},
                0.24f,
                0.1f,
                true},
               {{{0.0f, 1.02f, 0.3f},
                 {0.02f, 0.92f, 0.72f},
                 {-0.2f, 0.66f, 0.93f},
                 {-0.48f, 0.42f, 0.9f}},
                0.24f,
                0.1f},
               {{{0.75f, -0.3f, -0.5f},
                 {0.95f, 0.1f, -0.3f},
                 {0.75f, 0.7f, -0.3f},
                 {0.3f, 1.1f, -0.35f}},
                0.36f,
                0.12f,
                true,
                0.3f},
               {{{0.3f, -0.45f, -0.85f},
                 {0.42f, 0.2f, -0.95f},
                 {0.3f, 0.8f, -0.75f},
                 {0.1f, 1.12f, -0.4f}},
                0.34f,
                0.12f,
                true,
                0.3f}},
     .puffs = {{{0, 1.36f, -0.3f}, {0.46f, 0.4f, 0.44f}},
               {{0, 1.1f, -0.32f}, {0.4f, 0.13f, 0.38f}}}},
    // 3: a high pony tail.
    {.locks = {{{{-0.1f, 1.02f, 0.35f},
                 {-0.02f, 0.92f, 0.74f},
                 {0.22f, 0.66f, 0.93f},
                 {0.55f, 0.42f, 0.86f}},
                0.24f,
                0.1f},
               {{{-0.1f, 1.02f, 0.35f},
                 {-0.4f, 0.86f, 0.66f},
                 {-0.76f, 0.48f, 0.72f},
                 {-0.97f, -0.05f, 0.5f},
                 {-0.96f, -0.5f, 0.46f}},
                0.22f,
                0.1f},
               {{{0.3f, 1.0f, 0.35f},
                 {0.66f, 0.72f, 0.62f},
                 {0.94f, 0.25f, 0.5f},
                 {0.98f, -0.35f, 0.44f}},
                0.2f,
                0.1f},
               {{{0.8f, -0.2f, -0.45f},
                 {0.98f, 0.3f, -0.3f},
                 {0.7f, 0.85f, -0.45f},
                 {0.15f, 1.1f, -0.6f}},
                0.36f,
                0.1f,
                true,
                0.3f},
               {{{0, 1.12f, -0.6f},
                 {0, 1.38f, -1.05f},
                 {0.1f, 0.95f, -1.55f},
                 {0.02f, 0.1f, -1.6f},
                 {0.12f, -0.8f, -1.5f},
                 {-0.05f, -1.7f, -1.3f}},
                0.4f,
                0.32f},
               {{{0, 1.12f, -0.6f},
                 {0.2f, 1.22f, -1.05f},
                 {0.34f, 0.7f, -1.4f},
                 {0.36f, -0.1f, -1.42f},
                 {0.28f, -0.9f, -1.34f},
                 {0.4f, -1.4f, -1.2f}},
                0.24f,
                0.2f,
                true}},
     .puffs = {{{0, 1.12f, -0.68f}, {0.2f, 0.17f, 0.2f}}}},
    // 4: two plaits over the shoulders.
    {.locks =
         {{{{0.0f, 1.04f, 0.3f}, {0.3f, 0.9f, 0.68f}, {0.66f, 0.56f, 0.8f}, {0.9f, 0.15f, 0.62f}},
           0.27f,
           0.1f,
           true},
          {{{0.0f, 1.02f, -0.3f},
            {0.55f, 0.7f, -0.75f},
            {0.85f, 0.1f, -0.62f},
            {0.88f, -0.6f, -0.2f}},
           0.4f,
           0.12f,
           true,
           0.3f},
          {{{0.04f, -0.1f, -1.0f}, {0.45f, -0.35f, -0.92f}, {0.84f, -0.62f, -0.3f}},
           0.34f,
           0.12f,
           true,
           0.3f},
          {{{0.86f, -1.62f, 0.34f}, {0.86f, -1.9f, 0.4f}, {0.82f, -2.2f, 0.4f}},
           0.15f,
           0.13f,
           true}},
     .puffs = {{{0.9f, -0.62f, 0.02f}, {0.2f, 0.2f, 0.2f}, true},
               {{0.93f, -0.86f, 0.14f}, {0.2f, 0.19f, 0.19f}, true},
               {{0.92f, -1.1f, 0.24f}, {0.19f, 0.18f, 0.18f}, true},
               {{0.9f, -1.33f, 0.3f}, {0.17f, 0.17f, 0.17f}, true},
               {{0.87f, -1.54f, 0.34f}, {0.13f, 0.1f, 0.13f}, true}}},
    // 5: a bob with a straight fringe.
    {.locks =
         {{{{0.0f, 1.1f, 0.1f}, {0.0f, 1.02f, 0.68f}, {0.0f, 0.72f, 0.97f}, {0.0f, 0.32f, 1.02f}},
           0.3f,
           0.1f,
           false,
           0.35f},
          {{{0.15f, 1.1f, 0.1f}, {0.34f, 0.98f, 0.6f}, {0.42f, 0.68f, 0.88f}, {0.42f, 0.3f, 0.95f}},
           0.28f,
           0.1f,
           true,
           0.35f},
          {{{0.3f, 1.05f, 0.1f},
            {0.68f, 0.84f, 0.44f},
            {0.9f, 0.4f, 0.54f},
            {1.0f, -0.2f, 0.46f},
            {0.86f, -0.86f, 0.5f}},
           0.32f,
           0.13f,
           true,
           0.5f},
          {{{0.4f, 1.0f, -0.1f},
            {0.95f, 0.5f, -0.1f},
            {1.12f, -0.1f, -0.1f},
            {0.98f, -0.82f, 0.0f}},
           0.4f,
           0.16f,
           true,
           0.4f},
          {{{0.3f, 0.95f, -0.4f},
            {0.72f, 0.4f, -0.85f},
            {0.84f, -0.2f, -0.82f},
            {0.68f, -0.85f, -0.62f}},
           0.44f,
           0.17f,
           true,
           0.4f},
          {{{0, 0.95f, -0.4f}, {0, 0.4f, -1.12f}, {0, -0.2f, -1.16f}, {0, -0.88f, -0.92f}},
           0.46f,
           0.17f,
           false,
           0.4f}}},
    // 6: a cloud of curls.
    {.locks = {{{{0.25f, 1.02f, 0.35f},
                 {-0.05f, 0.92f, 0.74f},
                 {-0.42f, 0.62f, 0.9f},
                 {-0.8f, 0.25f, 0.74f}},
                0.28f,
                0.12f},
               {{{0.25f, 1.02f, 0.35f},
                 {0.5f, 0.82f, 0.7f},
                 {0.78f, 0.42f, 0.74f},
                 {0.95f, 0.05f, 0.56f}},
                0.25f,
                0.11f}},
     .puffs = {{{0.55f, 0.95f, 0.1f}, {0.42f, 0.36f, 0.42f}, true},
               {{0.98f, 0.45f, 0.1f}, {0.34f, 0.38f, 0.36f}, true},
               {{1.08f, -0.12f, 0.12f}, {0.34f, 0.36f, 0.34f}, true},
               {{1.06f, -0.7f, 0.14f}, {0.34f, 0.36f, 0.34f}, true},
               {{0.96f, -1.25f, 0.12f}, {0.32f, 0.32f, 0.32f}, true},
               {{0.5f, 0.75f, -0.7f}, {0.46f, 0.44f, 0.42f}, true},
               {{0.62f, 0.05f, -0.95f}, {0.46f, 0.46f, 0.36f}, true},
               {{0.6f, -0.65f, -0.9f}, {0.46f, 0.44f, 0.36f}, true},
               {{0.55f, -1.3f, -0.72f}, {0.42f, 0.4f, 0.34f}, true},
               {{0, -1.5f, -0.8f}, {0.36f, 0.36f, 0.32f}},
               {{0, -0.5f, -1.08f}, {0.36f, 0.5f, 0.3f}},
               {{0, 0.4f, -1.08f}, {0.36f, 0.5f, 0.3f}}}},
};

const HairStyle GroomStyles[] = {
    // 1: swept up from the forehead.
    {.locks =
         {{{{-0.55f, 0.72f, 0.6f},
            {-0.45f, 1.08f, 0.82f},
            {0.1f, 1.3f, 0.7f},
            {0.62f, 1.22f, 0.5f}},
           0.26f,
           0.2f},
          {{{-0.1f, 0.78f, 0.8f},
            {0.0f, 1.06f, 0.98f},
            {0.42f, 1.16f, 0.84f},
            {0.85f, 0.95f, 0.55f}},
           0.25f,
           0.17f},
          {{{0.35f, 0.68f, 0.8f}, {0.5f, 0.86f, 0.9f}, {0.82f, 0.8f, 0.66f}, {1.04f, 0.5f, 0.35f}},
           0.22f,
           0.14f},
          {{{-0.6f, 0.9f, 0.2f}, {-0.2f, 1.24f, 0.3f}, {0.35f, 1.26f, 0.2f}, {0.85f, 1.0f, 0.1f}},
           0.3f,
           0.16f},
          {{{0, 1.0f, -0.2f}, {0.1f, 1.2f, -0.35f}, {0.2f, 1.1f, -0.8f}, {0.1f, 0.8f, -1.15f}},
           0.32f,
           0.14f},
          {{{0.98f, 0.3f, 0.3f}, {1.06f, 0.0f, 0.22f}, {1.0f, -0.3f, 0.2f}}, 0.13f, 0.06f, true}},
     .brow = 0.7f},
    // 2: short spikes.
    {.locks =
         {{{{0.25f, 0.75f, 0.7f}, {0.3f, 1.05f, 0.86f}, {0.42f, 1.32f, 0.92f}}, 0.2f, 0.16f, true},
          {{{0, 0.78f, 0.75f}, {0.02f, 1.1f, 0.9f}, {-0.06f, 1.42f, 0.86f}}, 0.22f, 0.16f},
          {{{0.6f, 0.65f, 0.5f}, {0.85f, 0.95f, 0.56f}, {1.1f, 1.12f, 0.55f}}, 0.2f, 0.15f, true},
          {{{0.4f, 0.95f, 0.2f}, {0.6f, 1.2f, 0.25f}, {0.82f, 1.42f, 0.2f}}, 0.24f, 0.2f, true},
          {{{0, 1.0f, 0.2f}, {0, 1.3f, 0.25f}, {0.08f, 1.56f, 0.2f}}, 0.26f, 0.22f},
          {{{0.45f, 0.85f, -0.4f}, {0.65f, 1.05f, -0.6f}, {0.85f, 1.2f, -0.75f}},
           0.24f,
           0.18f,
           true},
          {{{0, 0.95f, -0.4f}, {0, 1.15f, -0.65f}, {0, 1.3f, -0.9f}}, 0.26f, 0.2f},
          {{{0.8f, 0.4f, -0.3f}, {1.05f, 0.5f, -0.4f}, {1.24f, 0.52f, -0.5f}}, 0.22f, 0.14f, true}},
     .brow = 0.68f},
    // 3: a crown of curls.
    {.locks = {},
     .puffs = {{{0.2f, 0.98f, 0.66f}, {0.28f, 0.26f, 0.24f}, true},
               {{0.58f, 0.86f, 0.5f}, {0.28f, 0.28f, 0.28f}, true},
               {{0.84f, 0.5f, 0.28f}, {0.24f, 0.28f, 0.28f}, true},
               {{0.94f, 0.2f, -0.1f}, {0.18f, 0.26f, 0.28f}, true},
               {{0.4f, 1.12f, 0.2f}, {0.36f, 0.3f, 0.36f}, true},
               {{0, 1.2f, 0.3f}, {0.32f, 0.24f, 0.32f}},
               {{0.5f, 1.0f, -0.3f}, {0.4f, 0.34f, 0.4f}, true},
               {{0, 1.1f, -0.25f}, {0.36f, 0.3f, 0.38f}},
               {{0.4f, 0.6f, -0.85f}, {0.4f, 0.4f, 0.3f}, true},
               {{0.8f, 0.45f, -0.5f}, {0.3f, 0.36f, 0.36f}, true},
               {{0.32f, 0.0f, -0.96f}, {0.38f, 0.36f, 0.22f}, true},
               {{0.76f, -0.02f, -0.62f}, {0.26f, 0.34f, 0.3f}, true}},
     .brow = 0.74f},
    // 4: a long parting over one eye.
    {.locks =
         {{{{0.5f, 1.0f, 0.2f},
            {0.1f, 1.08f, 0.66f},
            {-0.45f, 0.8f, 0.88f},
            {-0.85f, 0.3f, 0.72f},
            {-0.98f, 0.0f, 0.5f}},
           0.32f,
           0.12f},
          {{{0.5f, 1.0f, 0.2f}, {0.7f, 0.85f, 0.55f}, {0.92f, 0.4f, 0.5f}, {1.02f, 0.0f, 0.32f}},
           0.28f,
           0.1f}}},
    // 5: combed back, with a parting.
    {.locks = {{{{0.45f, 0.72f, 0.72f},
                 {0.3f, 1.08f, 0.5f},
                 {-0.05f, 1.22f, -0.1f},
                 {-0.2f, 0.95f, -0.75f}},
                0.3f,
                0.13f},
               {{{0.05f, 0.78f, 0.82f},
                 {-0.14f, 1.12f, 0.6f},
                 {-0.45f, 1.16f, -0.05f},
                 {-0.52f, 0.85f, -0.7f}},
                0.3f,
                0.14f},
               {{{-0.42f, 0.72f, 0.74f},
                 {-0.62f, 0.98f, 0.45f},
                 {-0.85f, 0.85f, -0.1f},
                 {-0.8f, 0.55f, -0.7f}},
                0.28f,
                0.12f},
               {{{0.66f, 0.62f, 0.6f},
                 {0.86f, 0.72f, 0.2f},
                 {0.98f, 0.5f, -0.3f},
                 {0.82f, 0.3f, -0.75f}},
                0.3f,
                0.1f}},
     .brow = 0.72f},
    // 6: shoulder-long, tied behind.
    {.locks = {{{{0.1f, 0.98f, 0.5f},
                 {0.5f, 0.92f, 0.62f},
                 {0.9f, 0.5f, 0.4f},
                 {0.98f, 0.1f, -0.1f},
                 {0.6f, -0.1f, -0.85f}},
                0.3f,
                0.1f,
                true},
               {{{0, 0.0f, -1.05f}, {0, -0.25f, -1.35f}, {0.03f, -0.8f, -1.4f}, {0, -1.3f, -1.2f}},
                0.24f,
                0.2f},
               {{{0.3f, 0.92f, 0.62f},
                 {0.62f, 0.7f, 0.8f},
                 {0.82f, 0.25f, 0.74f},
                 {0.86f, -0.15f, 0.62f}},
                0.12f,
                0.07f,
                true}},
     .puffs = {{{0, 0.0f, -1.08f}, {0.2f, 0.2f, 0.2f}}},
     .brow = 0.7f},
    // 7: a fringe of big tufts.
    {.locks =
         {{{{0, 1.08f, 0.1f}, {0.05f, 1.12f, 0.6f}, {0.12f, 0.86f, 0.96f}, {0.26f, 0.5f, 1.0f}},
           0.27f,
           0.13f},
          {{{-0.1f, 1.08f, 0.1f},
            {-0.35f, 1.08f, 0.55f},
            {-0.42f, 0.8f, 0.9f},
            {-0.3f, 0.46f, 0.98f}},
           0.27f,
           0.13f},
          {{{0.2f, 1.05f, 0.1f},
            {0.58f, 0.98f, 0.5f},
            {0.72f, 0.66f, 0.74f},
            {0.66f, 0.34f, 0.86f}},
           0.26f,
           0.12f},
          {{{-0.3f, 1.05f, 0.1f},
            {-0.75f, 0.92f, 0.4f},
            {-0.88f, 0.55f, 0.6f},
            {-0.78f, 0.2f, 0.74f}},
           0.26f,
           0.12f},
          {{{0.4f, 1.0f, 0}, {0.85f, 0.8f, 0.2f}, {1.04f, 0.35f, 0.3f}, {1.02f, -0.08f, 0.34f}},
           0.26f,
           0.1f,
           true},
          {{{0.3f, 1.0f, -0.3f},
            {0.6f, 0.75f, -0.8f},
            {0.62f, 0.1f, -1.02f},
            {0.7f, -0.45f, -0.9f}},
           0.36f,
           0.12f,
           true},
          {{{0, 1.0f, -0.3f}, {0, 0.8f, -0.98f}, {0, 0.1f, -1.16f}, {0.05f, -0.5f, -1.05f}},
           0.36f,
           0.13f}},
     .brow = 0.7f},
};

// Two high bunches with ribbons are added where the girl is dressed.
const HairStyle GirlStyle = {
    .locks = {{{{0.02f, 1.05f, 0.25f},
                {0.25f, 0.95f, 0.68f},
                {0.55f, 0.62f, 0.82f},
                {0.82f, 0.3f, 0.66f}},
               0.28f,
               0.1f,
               true},
              {{{0.0f, 1.05f, 0.3f},
                {0.05f, 0.92f, 0.76f},
                {-0.1f, 0.62f, 0.95f},
                {-0.3f, 0.42f, 0.96f}},
               0.22f,
               0.1f},
              {{{0.78f, 0.55f, -0.3f},
                {1.25f, 0.72f, -0.3f},
                {1.58f, 0.2f, -0.25f},
                {1.5f, -0.5f, -0.15f},
                {1.62f, -1.05f, -0.1f}},
               0.34f,
               0.3f,
               true},
              {{{0.78f, 0.55f, -0.35f},
                {1.15f, 0.6f, -0.5f},
                {1.38f, 0.0f, -0.5f},
                {1.25f, -0.6f, -0.4f},
                {1.34f, -0.95f, -0.36f}},
               0.26f,
               0.22f,
               true},
              {{{0.1f, 1.0f, -0.2f}, {0.5f, 0.95f, -0.45f}, {0.85f, 0.6f, -0.4f}},
               0.3f,
               0.08f,
               true,
               0.4f},
              {{{0.12f, -0.5f, -0.9f}, {0.4f, 0.05f, -0.95f}, {0.85f, 0.5f, -0.45f}},
               0.32f,
               0.08f,
               true,
               0.4f}},
    .nape = -0.55f};

// How far the cap reaches down at a turn from the front, 0, to the back, pi.
float Hairline(const HairStyle& style, float yaw) {
    const float turn = std::abs(yaw);
    const float front = glm::mix(style.brow, 0.25f, Ease(0.2f, 1.05f, turn));
    const float side = glm::mix(front, -0.15f, Ease(1.05f, 1.35f, turn));
    return glm::mix(side, style.nape, Ease(1.5f, 2.3f, turn));
}

Mesh Cap(const Figure& figure, const HairStyle& style) {
    const Build& b = figure.Measures();
    const float r = b.headRadius;
    const Field head = [&](const V& p) { return Head(figure, {}, p); };
    const V middle(0, b.head, 0);
    return Sheet(36, 12, [&](float across, float along) {
        const float yaw = (across * 2 - 1) * Pi;
        const float low = std::asin(glm::clamp(Hairline(style, yaw), -1.0f, 1.0f) * 0.98f);
        // The last row tucks the edge under the skin.
        const bool edge = along < 0.01f;
        const float pitch = glm::mix(low, Pi / 2, std::max(along * 1.09f - 0.09f, 0.0f));
        const V way(std::sin(yaw) * std::cos(pitch), std::sin(pitch),
                    std::cos(yaw) * std::cos(pitch));
        Vertex vertex;
        const float lift = edge ? -0.02f : 0.035f + 0.03f * Ease(0.1f, 0.5f, along);
        vertex.position = Leave(head, middle, way, lift * r, 2 * r);
        return vertex;
    });
}

}  // namespace

// The hair hangs from the head and swings more the farther down it is.
Weights CarryHair(const Figure& figure, const V& point) {
    const Build& b = figure.Measures();
    const V p = (point - V(0, b.head, 0)) / b.headRadius;
    const float loose = 0.9f * Ease(-0.1f, -1.6f, p.y);
    const float tail = 0.9f * Ease(-1.15f, -2.0f, p.z) * Ease(1.2f, 0.4f, p.y);
    const float swing = std::max(loose, tail);
    const float side = Ease(0.25f, 0.9f, std::abs(p.x)) * Ease(-0.9f, -0.2f, p.z);
    Weights weights;
    weights.Add(Bone::Head, 1 - swing);
    weights.Add(p.x > 0 ? Bone::HairL : Bone::HairR, swing * side);
    weights.Add(Bone::HairB, swing * (1 - side));
    return weights;
}

const HairStyle& BrideHair(int style) {
    return BrideStyles[style - 1];
}
const HairStyle& GroomHair(int style) {
    return GroomStyles[style - 1];
}
const HairStyle& GirlHair() {
    return GirlStyle;
}

// Hair with a lighter, ragged band around the head and a weaker one farther down.
std::shared_ptr<Picture> HairPicture(const Colour& colour) {
    auto picture = std::make_shared<Picture>(128, 256);
    const glm::vec3 own(Rgba(colour));
    for (int y = 0; y < 256; ++y) {
        for (int x = 0; x < 128; ++x) {
            const float u = static_cast<float>(x) / 128;
            // 0 at the height of 1.5 half head widths, 1 far below.
            const float v = static_cast<float>(y) / 256;
            const auto spikes = [u](float count) {
                return std::abs(std::fmod(u * count, 2.0f) - 1);
            };
            const float ragged = 0.016f * spikes(10) + 0.01f * spikes(26);
            const float band = Ease(0.01f, 0.004f, std::abs(v - 0.16f) - 0.012f - ragged);
            const float low = Ease(0.01f, 0.002f, std::abs(v - 0.56f) - 0.006f - ragged);
            const float tone = 1 - 0.1f * Ease(0.5f, 0.95f, v);
            const glm::vec3 shine = glm::mix(own, glm::vec3(1, 0.95f, 0.85f), 0.24f);
            picture->At(x, y) =
                glm::vec4(glm::mix(own * tone, shine, std::max(band, 0.4f * low)), 1);
        }
    }
    return picture;
}

Material HairMaterial(const Colour& colour) {
    Material material;
    material.name = "Hair";
    material.shade = Hex(0xC4A3C4);
    material.texture = HairPicture(colour);
    material.shader = "CUSTOM/Toon/HSVDiscolor";
    return material;
}

Mesh Hair(const Figure& figure, const HairStyle& style) {
    const Build& b = figure.Measures();
    const float r = b.headRadius;
    const V middle(0, b.head, 0);
    Mesh hair = Cap(figure, style);

    for (const HairStyle::Lock& lock : style.locks) {
        for (const bool other : {false, true}) {
            if (other && !lock.mirrored) continue;
            std::vector<V> path;
            for (V point : lock.path)
                path.push_back(middle + V(other ? -point.x : point.x, point.y, point.z) * r);
            TubeShape shape;
            shape.around = 10;
            shape.along = static_cast<int>(lock.path.size()) * 3 + 2;
            shape.outward = [&](const V& place) {
                return (place - middle) * V(1, place.y < middle.y ? 0.0f : 1.0f, 1);
            };
            shape.size = [&](float t) {
                const float root = 0.55f + 0.45f * Ease(0, 0.35f, t);
                const float tip = 1 - lock.tip * std::pow(t, 2.6f) * 0.97f;
                return glm::vec2(lock.width, lock.thick) * (root * tip * r);
            };
            hair.Add(Tube(path, shape));
        }
    }
    for (const HairStyle::Puff& puff : style.puffs)
        for (const bool other : {false, true})
            if (!other || puff.mirrored)
                hair.Add(Ball(
                    middle +
                        V(other ? -puff.middle.x : puff.middle.x, puff.middle.y, puff.middle.z) * r,
                    puff.radii * r, 16, 10));

    hair.Each([&](Vertex& vertex) {
        const V p = (vertex.position - middle) / r;
        vertex.uv = {std::abs(std::atan2(p.x, p.z)) / Pi * 1.5f, (1.5f - p.y) / 5};
    });
    return hair.Carry([&](const V& point) { return CarryHair(figure, point); });
}

}  // namespace models
