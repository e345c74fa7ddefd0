/*
 * Compares two dependency injection contexts with two tables of the bindings they are expected to
 * hold. Every row goes to a Check, which splits its keys, looks the classes up by name in Types,
 * asks the context for their bindings and appends a BindingGap for each difference. All rows write
 * to one vector, so the gaps of the main context come first, then those of the game context, both
 * in the order of the rows. The check goes one way: a binding that no row names goes unnoticed,
 * apart from a surplus command of a signal that a row lists.
 */
#include "app/MissingBindings.h"

#include <sstream>

#include "kernel/ioc/BaseContext.h"

namespace game {
namespace {

// How keys are bound: one instance, an object that exists already, or a new instance for everybody
// who asks; for both contexts or for one alone. Or the commands of signals.
enum class Kind {
    // FormOf and IsShared translate a kind of key into the two properties that CheckBinding
    // compares: Shared means Singleton and cross-context, LocalNew means PerInjection and not
    // cross-context. Both have a fallback, Singleton and false, so a new kind that isn't added to
    // them compiles and is checked as if it were Local.
    Shared,
    SharedValue,
    SharedNew,
    Local,
    LocalValue,
    LocalNew,
    // From here on the kinds belong to signals. Run tells them by their order, with kind >=
    // Kind::Commands, so a new kind of key has to stand above this line and a new kind of command
    // below it; otherwise its rows are read by the wrong grammar.
    Commands,
    CommandsOnce,
    // The one kind that expects IsInSequence to be true. Commands and CommandsOnce report a
    // binding that runs in sequence.
    SequenceOnce,
};

// Keys are parted by blanks. "IRoutineRunner=RoutineRunner" is bound to another class, and
// "IStoreManager&StoreManager" are two keys of one binding of the second. Commands follow their
// signal: "InitDoneSignal:InitDoneCommand". What bears a ? is still missing; whoever builds it
// takes the mark off.
struct Row {
    // Step and room don't influence the check; Report copies them into the gap so that its reader
    // knows where the key belongs.
    const char* step;
    const char* room;
    Kind kind;
    // Exactly one blank between two keys. Adjacent literals are joined without anything between
    // them, so each line but the last needs its blank at the end: without it two names would melt
    // into one. Two blanks in a row would give an empty key.
    const char* keys;
};

// Checked against the main context. The names are plain text that is resolved at run time, so a
// class that Types doesn't know doesn't break the build but comes out as not bound. A signal with
// commands may stand in two rows that are checked apart from each other: InitDoneSignal is a
// Shared key in one and has InitDoneCommand in another. The order of the rows only decides the
// order of the gaps.
constexpr Row mainRows[] = {
    {"LifeCycle", "app", Kind::SequenceOnce,
     "StartSignal:LoadBindingsCommand:SetupDravoCommand:InitCommand:StartCommand"},
    {"LifeCycle", "kernel", Kind::Local, "StartSignal"},
    {"LifeCycle", "kernel", Kind::Shared,
     "InitDoneSignal OnApplicationPauseSignal OnDestroySignal StartSceneSignal"},
    {"LifeCycle", "app", Kind::Commands,
     "InitDoneSignal:InitDoneCommand OnApplicationPauseSignal:OnApplicationPauseCommand "
     "StartSceneSignal:StartSceneCommand"},
    {"SceneManager", "presentation", Kind::Shared, "SceneManagerEvents"},
    {"SceneManager", "kernel", Kind::Shared,
     "SceneLoadedSignal FirstSceneLoadedSignal GamePausedSignal GameResumedSignal GameQuitSignal "
     "FocusLostSignal FocusGainedSignal"},
    {"SceneManager", "app", Kind::CommandsOnce,
     "FirstSceneLoadedSignal:FirstSceneLoadedCommand:ShowSessionStartCommand"},
    {"Framework", "kernel", Kind::SharedValue,
     "ICoroutineFactory ITaskFactory IModalityManager ISceneManager IAssetManager "
     "IGeneralDialogService"},
    {"Framework", "online", Kind::SharedNew, "ConnectionHandler"},
    {"Match", "social", Kind::Shared,
     "MatchEndSignal MatchRestoreSignal MatchStartSignal MatchStateModel"},
    {"SocialService", "online", Kind::Shared,
     "SocialServiceAuthenticateSignal SocialServiceEvents RequestShowAchievementsSignal "
     "RequestShowLeaderboardSignal"},
    {"SocialService", "social", Kind::Shared,
     "SocialSyncStartedSignal SocialSyncCompletedSignal ReportSocialProgressSignal "
     "RelationshipsScoresUpdateSignal RelationshipsUpdateSignal RequestReceivedSignal "
     "RequestsManager"},
    {"SocialService", "online", Kind::Commands,
     "SocialServiceAuthenticateSignal:SocialServiceAuthenticateCommand "
     "RequestShowAchievementsSignal:ShowAchievementsCommand "
     "RequestShowLeaderboardSignal:ShowLeaderboardButtonCommand"},
    {"SocialService", "social", Kind::Commands,
     "RelationshipsUpdateSignal:HandleRelationshipsUpdateCommand "
     "RequestReceivedSignal:OnRequestReceivedCommand"},
    {"RewardService", "social", Kind::Shared,
     "RewardConfigModel RewardItemConfigModel RewardStateModel RewardService"},
    {"MysteryBox", "data", Kind::Shared, "OpenMysteryBoxSignal DoubleUpMysteryBoxSignal"},
    {"MysteryBox", "data", Kind::Commands, "DoubleUpMysteryBoxSignal:DoubleUpMysteryBoxCommand"},
    {"MysteryBox", "social", Kind::Shared, "MysteryBoxOpenedSignal"},
    {"MysteryBox", "social", Kind::Commands, "OpenMysteryBoxSignal:CollectMysteryBoxCommand"},
    {"SocialNetworkService", "social", Kind::Shared,
     "SocialNetworkInitSignal SocialNetworkLoginCompletedSignal SocialNetworkPhotoSignal "
     "SocialNetworkAppRequestSignal SocialNetworkUserNameReadySignal "
     "SocialNetworkServerVerificationCompleteSignal SocialImageReadySignal"},
    {"SocialNetworkService", "data", Kind::Shared, "SocialProgressUpdatedSignal"},
    {"SocialNetworkService", "social", Kind::Local, "SocialNetworkUserEmailReadySignal"},
    {"SocialNetworkService", "social", Kind::Commands,
     "SocialNetworkInitSignal:OnSocialNetworkInitCommand "
     "SocialNetworkLoginCompletedSignal:SocialNetworkAuthenticateCommand "
     "SocialNetworkAppRequestSignal:SocialNetworkAppRequestResultCommand "
     "SocialNetworkServerVerificationCompleteSignal:HandleSocialServerVerificationCompleteCommand "
     "SocialNetworkUserEmailReadySignal:SocialNetworkUserEmailReadyCommand"},
    {"Services", "kernel", Kind::Shared, "IRoutineRunner=RoutineRunner ConfigurationService"},
    {"Services", "data", Kind::Shared, "PlayerInfoService"},
    {"Services", "online", Kind::Shared,
     "NotificationClickedSignal NotificationsReceivedSignal RemoteImageService "
     "RegionalService"},
    {"Services", "publishing", Kind::Shared,
     "RateUsStateModel IAndroidPermissionWrapper=DravoAndroidPermissionsWrapper"},
    {"PublishingInterface", "kernel", Kind::Shared,
     "DravoSessionStartSignal DravoRestartAppSignal RewardedAdReadySignal PauseGameMusicSignal "
     "LocationLoadedSignal LocationShownSignal LocationClosedSignal AppLauncherService"},
    {"PublishingInterface", "publishing", Kind::Shared,
     "RequestAppShelfSignal RewardedAdWillShowSignal RewardedAdClosedSignal "
     "RequestRewardedAdsSignal RewardedAdResultSignal BannerAdsShownSignal BannerAdsHiddenSignal "
     "BannerAdsClosedSignal BannerAdsWillDisplaySignal RequestBannersSignal "
     "RequestInterstitialSignal InterstitialShownSignal InterstitialDoneSignal"},
    {"PublishingInterface", "publishing", Kind::LocalNew, "IAudience=DravoAudienceProvider"},
    {"PublishingInterface", "publishing", Kind::Commands,
     "DravoSessionStartSignal:ShowSessionStartCommand RequestAppShelfSignal:ShowAppShelfCommand "
     "RequestRewardedAdsSignal:ShowRewardedAdsCommand "
     "RewardedAdResultSignal:RewardedAdResultHandlerCommand "
     "RequestBannersSignal:ShowBannersCommand RequestInterstitialSignal:ShowInterstitialCommand"},
    {"PublishingInterface", "presentation", Kind::Commands,
     "PauseGameMusicSignal:PauseGameMusicCommand"},
    {"Settings", "presentation", Kind::Shared, "RequestOpenSettingsSignal"},
    {"Settings", "presentation", Kind::Commands, "RequestOpenSettingsSignal:OpenSettingCommand"},
    {"Store", "data", Kind::Shared, "RewardItemBoughtSignal IStoreManager&StoreManager"},
    {"ModelEvents", "online", Kind::Shared,
     "ModelSyncStartSignal ConnectionDisconnectedSignal ModelSyncCompletedSignal "
     "ConnectionAllowUserToSwitchUserSignal ConnectionAllowUserToStartNewGameSignal"},
    {"ModelEvents", "kernel", Kind::Shared, "UpdateItemsSignal"},
    {"ModelEvents", "data", Kind::Shared,
     "SyncStatesSignal SyncConfigsSignal SyncSharedStateSignal UpdateCurrencySignal "
     "InsufficientCurrencySignal CurrencyIncreasingSignal CurrencyDecreasingSignal RankUpSignal "
     "TopScoreSignal RestrictionsNotMetSignal FirstWinInLevelSignal"},
    {"ModelEvents", "social", Kind::Shared, "MatchScoreUpdatedSignal"},
    {"ModelSync", "data", Kind::SharedValue, "IGameDB"},
    {"ModelSync", "online", Kind::Shared,
     "ServerTime ISyncService&ModelSyncService ServerResponseSignal"},
    {"ModelSync", "social", Kind::Shared, "ISocialSync&SocialSync"},
    {"ConfigsModels", "data", Kind::Shared,
     "GeneralParameterConfigModel VESKConfigModel ItemConfigModel CategoryConfigModel "
     "ItemGroupConfigModel TextConfigModel RankConfigModel CollectibleConfigModel"},
    {"ConfigsModels", "online", Kind::Shared, "AchievementsConfigModel LeaderboardConfigModel"},
    {"ConfigsModels", "social", Kind::Shared, "EventConfigModel"},
    {"StateModels", "data", Kind::Shared,
     "GameStateModel CurrencyStateModel SettingsStateModel InventoryStateModel ProgressStateModel "
     "LevelStateModel"},
    {"StateModels", "social", Kind::Shared,
     "SocialStateModel RelationshipStateModel RelationshipScoreStateModel RequestStateModel "
     "EventStateModel"},
    {"Restrictions", "data", Kind::Shared, "RestrictionVerifier"},
    {"Sounds", "presentation", Kind::Shared, "SoundManager"},
    {"Analytics", "publishing", Kind::Shared,
     "AnalyticsService IVeskAnalyticsProvider=VeskAnalyticsProvider"},
    {"Analytics", "data", Kind::Commands,
     "CurrencyIncreasingSignal:CurrencyIncreasingCommand "
     "CurrencyDecreasingSignal:CurrencyDecreasingCommand"},
    {"EnergySystem", "social", Kind::Shared,
     "EnergyChargeCompleteSignal EnergyConsumedCompleteSignal EnergySystemService "
     "EnergyStateModel"},
    {"TickerService", "social", Kind::Shared, "TimerLoopCompleteSignal TickerService"},
    {"TickerService", "presentation", Kind::Shared, "SoundManagerReadySignal"},
    {"EventSystem", "social", Kind::Shared,
     "EventEndedSignal EventConcludedSignal EventSystemService"},
    {"Teams", "social", Kind::Shared,
     "TeamScoreUpdatedSignal TeamStateUpdatedSignal ITeamSyncService=TeamSyncService "
     "TeamStateModel RankChangedSignal"},
    {"Teams", "social", Kind::SharedNew, "TeamSyncConnectionHandler"},
    {"Closing", "presentation", Kind::Shared,
     "InnerPopUpHideHudElementsSignal ModalOpenedSignal ModalClosedSignal"},
    {"Closing", "online", Kind::Shared, "NetworkConnectionChangedSignal NetworkCheck"},
    {"Closing", "kernel", Kind::Shared, "VibrationSignal"},
    {"Closing", "presentation", Kind::SharedValue, "ObjectPool"},
    {"Closing", "publishing", Kind::LocalNew, "IPopupHandle=PopupHandle"},
    {"Closing", "kernel", Kind::SharedValue, "TaggedLogger"},
    {"Closing", "presentation", Kind::SharedNew, "TestSuite TestCase"},
    {"Closing", "data", Kind::Shared, "CollectGameElementsSignal"},
    {"Closing", "data", Kind::Commands, "CollectGameElementsSignal:CollectGameElementsCommand"},
};

// Checked against the game context. StartSignal and OnDestroySignal stand here again as Local,
// which demands a binding that doesn't cross contexts, so the game context needs its own. Names
// such as CakeItemSingal are looked up letter by letter; a spelling can change only together with
// the name of the class.
constexpr Row gameRows[] = {
    {"Lifecycle", "kernel", Kind::Local, "StartSignal OnDestroySignal"},
    {"Services", "publishing", Kind::Shared,
     "IAnalyticsService=AnalyticsService IRateUsService=RateUsService"},
    {"StateModels", "game", Kind::Local, "GameRecordStateModel GameGoldModel"},
    {"CustomDatas", "game", Kind::LocalValue, "GameData"},
    {"CustomDatas", "game", Kind::Local,
     "GameLoadLevelFinishedSignal SceneStatusChangedSingal GameKeepTransitionSignal"},
    {"CustomDatas", "publishing", Kind::Local, "ShowOrHideMoreAppsSignal"},
    {"CustomClass", "characters", Kind::SharedNew, "FenuAssetData FenuUICategoryData"},
    {"CustomClass", "painting", Kind::SharedNew, "FenuMakeupPaintKit"},
    {"CustomClass", "game", Kind::Local, "ShowOrHideToolTipSignal"},
    {"CustomClass", "kernel", Kind::Local, "RequestGeneralLocalNotificationSignal"},
    {"CustomClass", "kernel", Kind::Commands,
     "RequestGeneralLocalNotificationSignal:RequestGeneralLocalNotificationCommand"},
    {"CustomClass", "characters", Kind::Shared,
     "TapGestureSignal DragGestureSignal PinchGestureSignal SwipeGestureSignal "
     "TwoFingerDragGestureSignal EnableFingerGestureSignal DownEventSignal UpEventSignal"},
    {"CustomClass", "game", Kind::Local,
     "ShowUISplashScreenSignal HideUISplashScreenSignal GameShowRateUsSignal "
     "GameUITouchDownAnimationSignal GameUITouchUpAnimationSignal"},
    {"CustomClass", "game", Kind::Commands,
     "GameShowRateUsSignal:GameShowRateUsCommand "
     "GameUITouchDownAnimationSignal:GameUITouchDownAnimationCommand "
     "GameUITouchUpAnimationSignal:GameUITouchUpAnimationCommand"},
    {"CustomClass", "beauty", Kind::Shared,
     "MakeupData MakeupCategoryChangeSignal MakeupCategoryItemChangeSignal MakeupPaintSignal "
     "MakeupPaintEndSignal"},
    {"CustomClass", "beauty", Kind::Local,
     "HairSalonSwitchAnimationSignal HairSalonShowPaoSignal HairSalonStepFinish "
     "HairSalonToNextStepSignal HairSalonClearWaterSignal HairSalonToggleChangeSignal "
     "HairSalonPlayCompletePSSignal HairSalonAllCompleteSignal HairSalonDyeAnimationSignal "
     "HairSalonDyeWaterClearSignal HairSalonBacteriaCombResetSignal"},
    {"CustomClass", "wardrobe", Kind::Local,
     "GownDesignMeasureUIControlSignal GownDesignStepUIControlSignal "
     "GownDesignMeasureStepFinishSignal GownDesignStepFinishSignal GownDesignAnimSignal"},
    {"CustomClass", "wedding", Kind::Local,
     "VenueCategoryClickSignal VenueItemClickSignal WeddingBookPopupCloseSignal"},
    {"SceneSignal", "game", Kind::Local,
     "ProcessBarAddSignal ShowPromptBubbleSignal SceneProcessSaveSignal"},
    {"SceneSignal", "album", Kind::Local, "SaveImageSignal"},
    {"SceneSignal", "album", Kind::Commands, "SaveImageSignal:SaveImageCommand"},
    {"SceneSignal", "game", Kind::Local,
     "GameItemFinishSignal FNPopupViewCloseSignal OnPopupClosedSingnal"},
    {"SceneSignal", "wardrobe", Kind::Local,
     "DressColorInitSignal DressColorBarShowSignal DressSceneChangeDress "
     "DressSceneCategoryBtnClick"},
    {"SceneSignal", "wedding", Kind::Local,
     "CSCoverShowSingal CSStartSelectedSingal CSRestartSingal CakeItemSingal CakeColorSingal "
     "CakeColorEndSingal CakeTopperConfirmSingal"},
    {"SceneSignal", "game", Kind::Local,
     "NextButtonEnableSingal NextButtonStateSingal SceneStepSingal"},
    {"SceneSignal", "beauty", Kind::Local, "SpaCategorySignal SpaNextSignal"},
    {"SceneSignal", "game", Kind::Local, "GameCommonNameButtonSignal HandleCommonNameButtonSignal"},
};

// Cuts the text with std::getline: "InitDoneSignal:InitDoneCommand" at ':' gives two parts. An
// empty text gives no part at all and a separator at the end adds none, but two separators in a
// row give an empty part.
std::vector<std::string> Split(const std::string& text, char separator) {
    std::vector<std::string> parts;
    std::istringstream stream(text);
    for (std::string part; std::getline(stream, part, separator);) parts.push_back(part);
    return parts;
}

// The kinds of commands would fall to Singleton too, but they don't get here: Run sends them to
// CheckCommands, and CheckBinding is the one caller.
Binding::Form FormOf(Kind kind) {
    switch (kind) {
        case Kind::SharedValue:
        case Kind::LocalValue:
            return Binding::Form::Value;
        case Kind::SharedNew:
        case Kind::LocalNew:
            return Binding::Form::PerInjection;
        default:
            return Binding::Form::Singleton;
    }
}

// Compared with IsCrossContext for equality, so a Local key that crosses contexts is a gap just as
// a Shared key that doesn't.
bool IsShared(Kind kind) {
    return kind == Kind::Shared || kind == Kind::SharedValue || kind == Kind::SharedNew;
}

// A key or a signal as the rows name it.
struct Name {
    // The flag serves as the start index as well: "?SoundManager" has isMissing true, so substr(1)
    // gives "SoundManager", while an entry without the mark is taken from 0. An empty entry gives
    // an empty text without a mark.
    explicit Name(const std::string& entry)
        : isMissing(entry.starts_with('?')), text(entry.substr(isMissing)) {}

    // Has to stay declared above text. Members are initialised in the order of their declarations,
    // and the initialiser of text reads this flag.
    bool isMissing;
    std::string text;
};

// Compares one context with its rows.
class Check {
public:
    // Keeps references to both, so the context and the vector have to outlive the Check.
    Check(BaseContext& context, std::vector<BindingGap>& gaps) : m_context(context), m_gaps(gaps) {}

    void Run(const Row& row) {
        // Comes first, since Report, CheckBinding and CheckCommands read step, room and kind from
        // here. The pointer stays good because the rows are constants of static lifetime.
        m_row = &row;
        for (const std::string& key : Split(row.keys, ' ')) {
            if (row.kind >= Kind::Commands)
                CheckCommands(Split(key, ':'));
            else
                CheckKey(key);
        }
    }

private:
    // Needs the row that Run has set; before that m_row is null.
    void Report(const std::string& key, const std::string& problem) {
        m_gaps.push_back({m_row->step, m_row->room, key, problem});
    }
    // Compares what is there with the mark.
    void CheckMark(const std::string& key, bool isMissing, bool isBound) {
        // Four cases: bound without a mark is right and adds nothing; unbound with a mark adds a
        // gap with an empty problem; unbound without one has been lost; bound with one asks for
        // the mark to go. A mark therefore doesn't silence a key, it only lets the caller tell a
        // known gap from a new one.
        if (!isBound)
            Report(key, isMissing ? "" : "is not bound any more");
        else if (isMissing)
            Report(key, "is bound by now: take off its mark");
    }

    // Null stands for two things that the callers don't tell apart: Types doesn't know the name,
    // or the context has no binding for its type.
    Binding* Find(const std::string& key) {
        const TypeFacts* type = Types::Find(key);
        return type ? m_context.Injections().GetBinding(type->type) : nullptr;
    }

    void CheckKey(const std::string& entry) {
        // For "IStoreManager&StoreManager" both keys are checked against the target StoreManager.
        // Each half is made into a Name of its own, so each carries its own mark: in "?A&B" only A
        // counts as missing.
        if (const std::size_t pair = entry.find('&'); pair != std::string::npos) {
            const Name first(entry.substr(0, pair)), second(entry.substr(pair + 1));
            CheckBinding(first, second.text);
            CheckBinding(second, second.text);
            // Asked only when both halves are bound, since CheckMark has already told of a missing
            // one. The addresses of the bindings are compared because two separate bindings to the
            // same class would both pass CheckBinding and still not be one instance.
            if (Find(first.text) && Find(second.text) && Find(first.text) != Find(second.text))
                Report(entry, "gives two instances");
            return;
        }
        // "IRoutineRunner=RoutineRunner" gives the key IRoutineRunner and the target
        // RoutineRunner. Without '=' the position is npos, so substr takes the whole entry and the
        // key has to be bound to itself; name.text serves as the target there because it is free
        // of the mark.
        const std::size_t other = entry.find('=');
        const Name name(entry.substr(0, other));
        CheckBinding(name, other == std::string::npos ? name.text : entry.substr(other + 1));
    }

    // The differences are told independently of each other, so one key can bring several gaps, for
    // instance a wrong form and a wrong scope.
    void CheckBinding(const Name& name, const std::string& target) {
        const std::string& key = name.text;
        const Binding* binding = Find(key);
        CheckMark(key, name.isMissing, binding);
        // CheckMark has already reported the missing binding, and there is nothing more to
        // compare.
        if (!binding) return;
        const Binding::Form form = FormOf(m_row->kind);
        if (binding->GetForm() != form) Report(key, "is bound in another form");
        if (binding->IsCrossContext() != IsShared(m_row->kind))
            Report(key, "is bound in another scope");
        // Rows of values are left out: "IGameDB" names the key alone and says nothing about the
        // class of the object behind it, so there is no target to hold against it.
        if (form != Binding::Form::Value && binding->GetType()->name != target)
            Report(key, "is bound to " + binding->GetType()->name);
    }

    // Expects the signal in names[0] and its commands after it in their order; the list must not
    // be empty.
    void CheckCommands(const std::vector<std::string>& names) {
        const Name name(names[0]);
        const TypeFacts* signal = Types::Find(name.text);
        const CommandBinding* binding =
            signal ? m_context.Commands().GetBinding(signal->type) : nullptr;
        // Stays empty when the signal is unknown or has no binding. Each command of the entry then
        // gets a gap of its own, and the way of running is not compared.
        std::vector<std::string> bound;
        if (binding)
            for (const TypeFacts* command : binding->GetCommands()) bound.push_back(command->name);
        // Those that are bound must stand in the order of the list.
        auto place = bound.begin();
        // The place moves on only after a match. If SetupDravoCommand were missing from
        // StartSignal, LoadBindingsCommand would match, SetupDravoCommand would be held against
        // InitCommand and reported, and then InitCommand and StartCommand would match. Commands in
        // the wrong order show up twice: with B, A bound for "A:B", A is reported, B matches, and
        // the A left over is reported below.
        for (std::size_t i = 1; i < names.size(); ++i) {
            const bool isBound = place != bound.end() && *place == names[i];
            // The mark is that of the signal, so it holds for all commands of its entry.
            CheckMark(name.text + ":" + names[i], name.isMissing, isBound);
            if (isBound) ++place;
        }
        // Names only the first command left over. A surplus one in the middle also holds up those
        // behind it: with A, X, B bound for "A:B", B is reported as unbound and X as unexpected.
        if (place != bound.end()) Report(name.text + ":" + *place, "is not expected there");
        // True for CommandsOnce and SequenceOnce. Whether the commands run in sequence is compared
        // apart from it, but both differences give the same single gap.
        const bool isOnce = m_row->kind != Kind::Commands;
        if (binding && (binding->IsOnce() != isOnce ||
                        binding->IsInSequence() != (m_row->kind == Kind::SequenceOnce)))
            Report(name.text, "runs its commands in another way");
    }

    BaseContext& m_context;
    // Belongs to the caller and is shared by the checks of all rows; entries are only ever
    // appended.
    std::vector<BindingGap>& m_gaps;
    const Row* m_row = nullptr;
};

}  // namespace

std::vector<BindingGap> MissingBindings::Find(BaseContext& mainContext, BaseContext& gameContext) {
    std::vector<BindingGap> gaps;
    // The temporary Check lives until the end of the statement, which is long enough for Run. What
    // it found stays in gaps, and nothing else passes from one row to the next.
    for (const Row& row : mainRows) Check(mainContext, gaps).Run(row);
    for (const Row& row : gameRows) Check(gameContext, gaps).Run(row);
    return gaps;
}

}  // namespace game
