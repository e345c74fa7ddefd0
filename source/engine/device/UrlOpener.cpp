/*
 * Keeps one handler for the whole program; Set replaces it, and Open does nothing while it is
 * empty.
 */
#include "engine/device/UrlOpener.h"

#include <utility>

namespace engine {
namespace {

std::function<void(const std::string&)> opener;

}  // namespace

void UrlOpener::Set(std::function<void(const std::string& url)> open) {
    opener = std::move(open);
}

void UrlOpener::Open(const std::string& url) {
    if (opener) opener(url);
}

}  // namespace engine
