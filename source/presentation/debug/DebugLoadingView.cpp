/*
 * Collects timed lines in a short queue of pages and shows one page as text. Lines come from the
 * static setters or the console's listener, pass through AddLine and only raise _refreshText; the
 * Refresh routine draws them on its next round. A filter takes the text over until it is emptied.
 * OnCreate has to run first, since it makes the first page, and AddLine and ShowPage rely on there
 * being one.
 */
#include "presentation/debug/DebugLoadingView.h"

#include <fmt/format.h>

#include <sstream>

#include "core/utilities/ColorUtils.h"
#include "core/utilities/StringExtensions.h"
#include "engine/object/Fields.h"
#include "engine/object/Levels.h"
#include "engine/object/Operations.h"
#include "engine/object/SceneObject.h"
#include "engine/routine/Clock.h"
#include "engine/routine/Routine.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"
#include "presentation/debug/DebugColors.h"

namespace game {
namespace {

Ref<DebugLoadingView> instance;

std::string Colored(const std::string& text, const Color& color) {
    return "<color=#" + ColorExtensions::ToHex(color, false) + ">" + text + "</color>";
}

}  // namespace

Ref<DebugLoadingView> DebugLoadingView::Instance() {
    return instance;
}

void DebugLoadingView::SetText(const std::string& text, const Color& color) {
    if (instance && !text.empty()) instance->AddLine(text, color);
}

void DebugLoadingView::SetWarning(const std::string& text) {
    SetText(text, DebugColors::Yellow);
}

void DebugLoadingView::SetError(const std::string& text) {
    SetText(text, DebugColors::Red);
}

void DebugLoadingView::SetExtraLoadingInfo(const std::string& text) {
    if (!instance) return;
    // Each call restarts the count, and empty text clears the line. Set 3.5 seconds ago, "Init"
    // reads "Init 3.50".
    instance->m_extraInfo = text;
    instance->m_extraInfoStart = Clock::RealTime();
    instance->ShowExtraInfo();
}

void DebugLoadingView::ShowExtraInfo() {
    if (!extraInfoText) return;
    extraInfoText->SetText(m_extraInfo.empty() ? ""
                                               : fmt::format("{} {:.2f}", m_extraInfo,
                                                             Clock::RealTime() - m_extraInfoStart));
}

void DebugLoadingView::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("text", text);
    fields("currentPageText", currentPageText);
    fields("debugPanel", debugPanel);
    fields("button", button);
    fields("scrollRect", scrollRect);
    fields("pageLeft", pageLeft);
    fields("pageRight", pageRight);
    fields("extraInfoText", extraInfoText);
    fields("maxLines", maxLines);
}

void DebugLoadingView::Offer(Operations& operations) {
    Component::Offer(operations);
    operations("PageLeft", this, &DebugLoadingView::PageLeft);
    operations("PageRight", this, &DebugLoadingView::PageRight);
    operations("UpdateFilter", this, &DebugLoadingView::UpdateFilter);
    operations("ToggleLogPanel", this, &DebugLoadingView::ToggleLogPanel);
    operations("LoadInitScene", this, &DebugLoadingView::LoadInitScene);
    operations("LoadSplashScene", this, &DebugLoadingView::LoadSplashScene);
    operations("SetScrollLockActive", this, &DebugLoadingView::SetScrollLockActive);
    operations("SetColorFilter", this, &DebugLoadingView::SetColorFilter);
}

void DebugLoadingView::OnCreate() {
    GetObject().Persist();
    instance = this;
    // A page must exist before the console can deliver a line, so this comes before the listener
    // is added.
    ResetDebug();
    Console::Written().Add(this, &DebugLoadingView::Morvane_Logger_MessageLogged);
}

void DebugLoadingView::OnEnable() {
    StartRoutine(Refresh());
}

void DebugLoadingView::ResetDebug() {
    _firstLogDate = Clock::RealTime();
    _refreshText = true;
    // StartPage shows the pager once there is a second page, so hiding it has to come after.
    // Earlier pages stay in the queue.
    StartPage();
    ShowPager(false);
}

void DebugLoadingView::ShowPager(bool show) {
    if (pageLeft) pageLeft->SetActive(show);
    if (pageRight) pageRight->SetActive(show);
    if (currentPageText) currentPageText->GetObject().SetActive(show);
}

void DebugLoadingView::AddLine(const std::string& text, const Color& color) {
    // The test comes before the line is added, so with maxLines at 100 a page takes 101 entries
    // and the next one opens a new page. A message with line breaks counts as one.
    if (_debugDataList.back().lines > maxLines) StartPage();
    Page& page = _debugDataList.back();
    page.text += fmt::format("{:.2f}:{}\n", Clock::RealTime() - _firstLogDate,
                             color == Color::White ? text : Colored(text, color));
    ++page.lines;
    _refreshText = true;
}

void DebugLoadingView::StartPage() {
    _debugDataList.emplace_back();
    // A ninth page pushes out the oldest. The rest move down by one, so a reader at index 3 is
    // moved to 2 and keeps the same page; at index 0 the page itself is gone and the next oldest
    // takes its place.
    if (_debugDataList.size() > MAX_PAGES) {
        _debugDataList.pop_front();
        if (_isPaging && _currentPage > 0) SetCurrentPage(_currentPage - 1);
    }
    if (scrollRect) scrollRect->SetVerticalPosition(0);
    // Whoever looks at the newest page follows on to the new one; a reader of an older page is
    // left there.
    if (!_isPaging) SetCurrentPage(LastPage());
    if (_debugDataList.size() > 1) ShowPager(true);
}

void DebugLoadingView::SetCurrentPage(int page) {
    _currentPage = page;
    if (currentPageText)
        currentPageText->SetText(fmt::format("{}/{}", page + 1, _debugDataList.size()));
    if (scrollRect) scrollRect->SetVerticalPosition(1);
}

void DebugLoadingView::PageLeft() {
    if (_currentPage == 0) return;
    _isPaging = true;
    SetCurrentPage(_currentPage - 1);
    _refreshText = true;
}

void DebugLoadingView::PageRight() {
    // Not paging means the newest page is shown, so there is nothing to the right and the index
    // can't run past the end.
    if (!_isPaging) return;
    SetCurrentPage(_currentPage + 1);
    // Reaching the last page ends paging, and new pages are followed again.
    _isPaging = _currentPage < LastPage();
    _refreshText = true;
}

Routine DebugLoadingView::Refresh() {
    while (true) {
        // The flag is cleared as it is read, so many lines within half a second cost one redraw.
        if (std::exchange(_refreshText, false)) {
            if (!_isFiltering) ShowPage();
            if (scrollRect && ScrollLockActive) scrollRect->SetVerticalPosition(1);
            if (scrollRect) scrollRect->SetHorizontalPosition(0);
        }
        // Runs each round because the seconds grow even when no line was added.
        ShowExtraInfo();
        co_yield RealSeconds(0.5);
    }
}

void DebugLoadingView::ShowPage() {
    _visibleData = _debugDataList[_currentPage].text;
    ShowText();
}

void DebugLoadingView::ShowText() {
    // A hidden panel gets no text; ToggleLogPanel calls this again after showing it.
    if (text && debugPanel && debugPanel->IsActive()) text->SetText(_visibleData);
}

void DebugLoadingView::UpdateFilter(const std::string& filter) {
    if (filter.empty()) {
        _isFiltering = false;
        _filteredArr.clear();
        ShowPage();
        return;
    }
    // Only the first filter text copies the newest page. Further typing searches that same copy,
    // so lines logged meanwhile wait until the filter is emptied.
    if (!std::exchange(_isFiltering, true)) {
        std::istringstream page(_debugDataList.back().text);
        for (std::string line; std::getline(page, line);) _filteredArr.push_back(line);
    }
    const std::string wanted = StringExtensions::ToLower(filter);
    _visibleData.clear();
    for (const std::string& line : _filteredArr) {
        const bool matches = StringExtensions::ToLower(line).find(wanted) != std::string::npos;
        // With ColorFilter on, lines without a match stay and the matches turn yellow; otherwise
        // they are left out.
        if (!matches && !ColorFilter) continue;
        _visibleData += (matches && ColorFilter ? Colored(line, DebugColors::Yellow) : line) + "\n";
    }
    ShowText();
    if (scrollRect && !ColorFilter) scrollRect->SetVerticalPosition(1);
    if (scrollRect) scrollRect->SetHorizontalPosition(0);
}

void DebugLoadingView::ToggleLogPanel() {
    if (!debugPanel) return;
    debugPanel->SetActive(!debugPanel->IsActive());
    if (button) button->SetActive(true);
    ShowText();
}

void DebugLoadingView::LoadInitScene() {
    ResetDebug();
    Levels::Load("Init");
}

void DebugLoadingView::LoadSplashScene() {
    ResetDebug();
    Levels::Load("SplashScreen");
}

void DebugLoadingView::Morvane_Logger_MessageLogged(LineKind logType, const std::string& message) {
    if (logType == LineKind::Warning) return SetWarning(message);
    if (logType == LineKind::Exception) return SetError(message);
    if (logType != LineKind::Error) return;
    // The logger's lines begin with time and severity.
    const std::size_t begin = message.find(":Error:");
    // "12:00:01:Error:disk" becomes ":Error:disk"; a text without the mark is kept whole.
    SetError(begin == std::string::npos ? message : message.substr(begin));
}

}  // namespace game
