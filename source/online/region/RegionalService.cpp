/*
 * Finds out the player's country code through a request to the game server and turns it into a
 * name. Each step hands out a promise at once and settles it when the answer arrives. The name is
 * built on the code, and the code is remembered in a member after the first good answer, so a
 * failed request leaves nothing behind and the next call asks again.
 */
#include "online/region/RegionalService.h"

#include "core/document/DataElement.h"
#include "core/utilities/StringExtensions.h"
#include "engine/device/Console.h"
#include "engine/ioc/Injector.h"
#include "online/region/ISO3166.h"

namespace game {
namespace {

constexpr std::size_t LongestName = 12;

// Empty when the answer names no country.
std::string ReadCountry(const std::string& response) {
    try {
        const DataElement country = DataElement::Parse(response)["country"];
        // The type is checked first, so a country given as a number, such as 49, counts as none.
        return country.GetDataType() == DataType::String ? country.ToString() : "";
    } catch (const DataError&) {
        return {};
    }
}

}  // namespace

void RegionalService::Inject(Injector& injector) {
    injector(connectionHandler);
    injector(routineRunner);
}

// Calls made before an answer has arrived each send their own request, since only a finished code
// is remembered.
Promise<std::string> RegionalService::GetCountryCode() {
    return _countryCode.empty() ? RefreshCountryCode()
                                : Promise<std::string>::Resolved(_countryCode);
}

Promise<std::string> RegionalService::RefreshCountryCode() {
    const Promise<std::string> promise;
    const auto take = [this, promise](RequestResult result, const std::string& response) {
        const std::string code = result == RequestResult::Ok ? ReadCountry(response) : "";
        // An answer that came through but names no country fails too, with the raw response as the
        // reason.
        if (code.empty()) return promise.Fail(response);
        // Stored before the promise resolves, so a listener that asks for the code again gets it
        // without a new request.
        _countryCode = code;
        promise.Resolve(code);
    };
    routineRunner->StartCoroutine(
        connectionHandler->SendRequest(RequestType::GetCountry, {this, take}));
    return promise;
}

Promise<std::string> RegionalService::GetCountryName(bool limitedLength) {
    const Promise<std::string> promise;
    const Promise<std::string> found = GetCountryCode();
    found.OnFail([promise](const std::string& reason) { promise.Fail(reason); });
    found.Then([promise, limitedLength](const std::string& code) {
        const ISO3166Country* country = ISO3166::FromAlpha2(code);
        // The lookup expects capital letters, so a code like "de" would end here.
        if (!country) return promise.Fail("There is no country with the code " + code);
        TaggedLogger().Log("RegionalService", "Code :" + country->Name);
        promise.Resolve(limitedLength ? StringExtensions::SSubstring(country->Name, LongestName)
                                      : country->Name);
    });
    return promise;
}

}  // namespace game
