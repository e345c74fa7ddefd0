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

void DebugLoadingView::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("text", m_text);
    fields("currentPageText", m_currentPageText);
    fields("debugPanel", m_debugPanel);
    fields("button", m_button);
    fields("scrollRect", m_scrollRect);
    fields("pageLeft", m_pageLeft);
    fields("pageRight", m_pageRight);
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
    ResetDebug();
    Console::Written().Add(this, &DebugLoadingView::OnLogged);
}

void DebugLoadingView::OnEnable() {
    StartRoutine(Refresh());
}

void DebugLoadingView::ResetDebug() {
    m_firstLogTime = Clock::RealTime();
    m_refreshText = true;
    StartPage();
    ShowPager(false);
}

void DebugLoadingView::ShowPager(bool show) {
    if (m_pageLeft) m_pageLeft->SetActive(show);
    if (m_pageRight) m_pageRight->SetActive(show);
    if (m_currentPageText) m_currentPageText->GetObject().SetActive(show);
}

void DebugLoadingView::AddLine(const std::string& text, const Color& color) {
    if (m_pages.back().lines > maxLines) StartPage();
    Page& page = m_pages.back();
    page.text += fmt::format("{:.2f}:{}\n", Clock::RealTime() - m_firstLogTime,
                             color == Color::White ? text : Colored(text, color));
    ++page.lines;
    m_refreshText = true;
}

void DebugLoadingView::StartPage() {
    m_pages.emplace_back();
    if (m_pages.size() > MAX_PAGES) {
        m_pages.pop_front();
        if (m_isPaging && m_currentPage > 0) SetCurrentPage(m_currentPage - 1);
    }
    if (m_scrollRect) m_scrollRect->SetVerticalPosition(0);
    if (!m_isPaging) SetCurrentPage(LastPage());
    if (m_pages.size() > 1) ShowPager(true);
}

void DebugLoadingView::SetCurrentPage(int page) {
    m_currentPage = page;
    if (m_currentPageText)
        m_currentPageText->SetText(fmt::format("{}/{}", page + 1, m_pages.size()));
    if (m_scrollRect) m_scrollRect->SetVerticalPosition(1);
}

void DebugLoadingView::PageLeft() {
    if (m_currentPage == 0) return;
    m_isPaging = true;
    SetCurrentPage(m_currentPage - 1);
    m_refreshText = true;
}

void DebugLoadingView::PageRight() {
    if (!m_isPaging) return;
    SetCurrentPage(m_currentPage + 1);
    m_isPaging = m_currentPage < LastPage();
    m_refreshText = true;
}

Routine DebugLoadingView::Refresh() {
    while (true) {
        if (std::exchange(m_refreshText, false)) {
            if (!m_isFiltering) ShowPage();
            if (m_scrollRect && ScrollLockActive) m_scrollRect->SetVerticalPosition(1);
            if (m_scrollRect) m_scrollRect->SetHorizontalPosition(0);
        }
        co_yield RealSeconds(0.5);
    }
}

void DebugLoadingView::ShowPage() {
    m_visibleText = m_pages[m_currentPage].text;
    ShowText();
}

void DebugLoadingView::ShowText() {
    if (m_text && m_debugPanel && m_debugPanel->IsActive()) m_text->SetText(m_visibleText);
}

void DebugLoadingView::UpdateFilter(const std::string& filter) {
    if (filter.empty()) {
        m_isFiltering = false;
        m_filteredLines.clear();
        ShowPage();
        return;
    }
    if (!std::exchange(m_isFiltering, true)) {
        std::istringstream page(m_pages.back().text);
        for (std::string line; std::getline(page, line);) m_filteredLines.push_back(line);
    }
    const std::string wanted = StringExtensions::ToLower(filter);
    m_visibleText.clear();
    for (const std::string& line : m_filteredLines) {
        const bool matches = StringExtensions::ToLower(line).find(wanted) != std::string::npos;
        if (!matches && !ColorFilter) continue;
        m_visibleText +=
            (matches && ColorFilter ? Colored(line, DebugColors::Yellow) : line) + "\n";
    }
    ShowText();
    if (m_scrollRect && !ColorFilter) m_scrollRect->SetVerticalPosition(1);
    if (m_scrollRect) m_scrollRect->SetHorizontalPosition(0);
}

void DebugLoadingView::ToggleLogPanel() {
    if (!m_debugPanel) return;
    m_debugPanel->SetActive(!m_debugPanel->IsActive());
    if (m_button) m_button->SetActive(true);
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

void DebugLoadingView::OnLogged(LineKind kind, const std::string& line) {
    if (kind == LineKind::Warning) return SetWarning(line);
    if (kind == LineKind::Exception) return SetError(line);
    if (kind != LineKind::Error) return;
    // The logger's lines begin with time and severity.
    const std::size_t begin = line.find(":Error:");
    SetError(begin == std::string::npos ? line : line.substr(begin));
}

}  // namespace game
