#pragma once

#include <deque>
#include <string>
#include <vector>

#include "core/Namespace.h"
#include "engine/device/Console.h"
#include "engine/object/Color.h"
#include "engine/object/Component.h"

namespace engine {
class ScrollView;
class Text;
}  // namespace engine

namespace game {

// A log on the screen, in pages that can be leafed through and searched. It shows the console's
// warnings and errors, and what it is told. It outlives all scenes.
class DebugLoadingView : public Component {
public:
    static constexpr std::size_t MAX_PAGES = 8;

    // The one that was created last.
    static Ref<DebugLoadingView> Instance();
    // Each adds a line, if there is such a view.
    static void SetText(const std::string& text) { SetText(text, Color::White); }
    static void SetText(const std::string& text, const Color& color);
    static void SetWarning(const std::string& text);
    static void SetError(const std::string& text);
    // Tells in a line of its own what is being loaded, and for how long by now.
    static void SetExtraLoadingInfo(const std::string& text);

    void Describe(Fields& fields) override;
    void Offer(Operations& operations) override;
    void OnCreate() override;
    void OnEnable() override;

    // The times of the lines count from here.
    void ResetDebug();
    void SetLoading() { ResetDebug(); }
    void PageLeft();
    void PageRight();
    // Shows only the lines of the newest page with this text, or colours them; none shows all.
    void UpdateFilter(const std::string& filter);
    void ToggleLogPanel();
    // Start the application over from its first scenes.
    void LoadInitScene();
    void LoadSplashScene();

    void SetScrollLockActive(bool active) { ScrollLockActive = active; }
    void SetColorFilter(bool active) { ColorFilter = active; }

    // Keeps the log at its upper end.
    bool ScrollLockActive = false;
    bool ColorFilter = false;
    int maxLines = 100;

private:
    struct Page {
        std::string text;
        int lines = 0;
    };

    void AddLine(const std::string& text, const Color& color);
    void StartPage();
    void SetCurrentPage(int page);
    int LastPage() const { return static_cast<int>(_debugDataList.size()) - 1; }
    void ShowPager(bool show);
    void ShowPage();
    void ShowText();
    void ShowExtraInfo();
    void Morvane_Logger_MessageLogged(LineKind logType, const std::string& message);
    Routine Refresh();

    Ref<Text> text, currentPageText, extraInfoText;
    Ref<SceneObject> debugPanel, button, pageLeft, pageRight;
    Ref<ScrollView> scrollRect;

    std::deque<Page> _debugDataList;  // the oldest first
    int _currentPage = -1;
    bool _isPaging = false;  // an older page is shown
    bool _isFiltering = false;
    std::vector<std::string> _filteredArr;
    std::string _visibleData;
    bool _refreshText = false;
    double _firstLogDate = 0;
    std::string m_extraInfo;
    double m_extraInfoStart = 0;
};

}  // namespace game
