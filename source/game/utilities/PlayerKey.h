/*
 * Gives fixed texts a name in the code, so that a caller writes the member and the compiler
 * catches a slip in it. The struct holds constants alone; no object of it is needed, and being
 * constexpr they need no definition in a source file. What counts outside the code is the text,
 * not the member: a member can be renamed freely, while a changed text no longer matches what is
 * stored or named under the old one. They are plain character pointers, so compare them as
 * strings, because == between two of them compares addresses.
 */
#pragma once

namespace game {

// The names of resources, records, animators, clips and effects, all in one place. Most scenes
// write theirs out.
struct PlayerKey {
    // What the record keeps of the player's home, the daily gifts and the first steps.
    static constexpr const char* HomeData_Gift = "HomeData_Gift";
    // The text is a key of the record. Once it is changed, a value kept under the old text isn't
    // found under the new one.
    static constexpr const char* HomeData_Button = "HomeData_Button";
    static constexpr const char* HomeData_Scene = "HomeData_Scene";
    static constexpr const char* HomeData_Character = "HomeData_Character";
    // Member and text are spelled differently here, Persent and Present, while the next pair has
    // Persent in both. Search for the exact text when looking for stored values.
    static constexpr const char* DailyPersentTime = "DailyPresentTime";
    static constexpr const char* DailyPersentShowed = "DailyPersentShowed";
    static constexpr const char* FirstEnterGameProcess = "FirstEnterGameProcess";
    static constexpr const char* ProcessDailyCard = "ProcessDailyCard";
    // The three steps have lower-case texts although the members have capitals, so the text can't
    // be had by copying the member's name.
    static constexpr const char* First_Guide_Step_001_Finished = "first_guide_step_001_finished";
    static constexpr const char* First_Guide_Step_002_Finished = "first_guide_step_002_finished";
    static constexpr const char* First_Guide_Step_003_Finished = "first_guide_step_003_finished";
    // A name can't begin with a digit, hence the underscore in front. The text carries it too, and
    // it is part of the key.
    static constexpr const char* _1_step_finish = "_1_step_finish";
    static constexpr const char* _1_step_hotshop_finish = "_1_step_hotshop_finish";
    static constexpr const char* _2_step_finish = "_2_step_finish";
    static constexpr const char* _2_step_contest_finish = "_2_step_contest_finish";
    static constexpr const char* _3_step_finish = "_3_step_finish";
    // Member and text share this spelling. Changing the text to another one would give a different
    // key.
    static constexpr const char* _3_personal_finsh = "_3_personal_finsh";
    // The capital U inside the text counts as well; "makeup" in small letters is another key.
    static constexpr const char* first_enter_makeUp_eye = "first_enter_makeUp_eye";
    static constexpr const char* first_enter_makeUp_face = "first_enter_makeUp_face";
    static constexpr const char* Guide_Map_Finished = "Guide_Map_Finished";

    // Effects, and what scenes have in common.
    static constexpr const char* Fenu_SkinnedMesh_Effect = "Fenu_SkinnedMesh_Effect";
    // The last two words change places between member and text. The text also begins with the
    // whole of Fenu_SkinnedMesh_Effect, so a search by beginning would take one for the other;
    // compare whole texts.
    static constexpr const char* Fenu_SkinnedMesh_Effect_Layer_Effect =
        "Fenu_SkinnedMesh_Effect_Effect_Layer";
    // The text has no word of the member in it, so a search for one doesn't lead to the other.
    static constexpr const char* Fenu_Button_Effect = "particle_getfree";
    static constexpr const char* Home_Button_Item = "home_button_item";
    static constexpr const char* Home_Button_Bg = "home_button_bg";
    static constexpr const char* Home_Button_Gift = "home_button_gift";
    static constexpr const char* Home_Button_Character = "home_button_character";
    static constexpr const char* Home_Gift_Effect = "home_gift_effect";
    // Unlike its lower-case neighbours this text has capitals and begins with Canvas.
    static constexpr const char* Home_GiftRoot_Tag = "Canvas_Gift";
    static constexpr const char* Home_Gift_Guide = "home_gift_guide";
    static constexpr const char* ProcessBar_MoveStar = "UI_ProcessBar_MoveStar";
    // The member's first word is missing from the text, which has nothing in common with that of
    // ProcessBar_MoveStar but its use of capitals.
    static constexpr const char* ProcessBar_Score = "JumpScore";
    // The word Common stands in the members of this group and in none of their texts. Capitals
    // differ from one text to the next, so take them as they are.
    static constexpr const char* Common_Prompt_Popup = "Prompt_Popup";
    static constexpr const char* Common_Scene_Gift = "scene_gift_canvas";
    static constexpr const char* Common_Gold_Ctrl = "Gold_Bag_Canvas";
    static constexpr const char* Common_Gold_Prefab = "Gold_Prefab";
    static constexpr const char* Common_Fly_Text = "FlyNumber";
    static constexpr const char* Common_Unenough_Gold = "unenough_gold";
    // The members say Prefabs where the texts say templates, here and in the next line.
    static constexpr const char* Player_Prefabs = "player_templates";
    static constexpr const char* FlowerGirl_Prefabs = "flowergirl_templates";

    // Dress-up and party.
    static constexpr const char* Dress_Category = "dress_category";
    static constexpr const char* Dress_Item = "dress_item";
    static constexpr const char* Dress_Save = "dress_save";
    // The text names neither dress nor guide, so it has to be looked up through the member.
    static constexpr const char* Dress_Guide_Rotate = "character_rotate_arrow";
    // In the text the groom comes first and the dress second, the other way round than in the
    // member.
    static constexpr const char* Dress_Groom_Animator_Ctrl = "groom_dress_animator";
    static constexpr const char* Party_PhotoShot = "party_photoshot";
    static constexpr const char* party_Particle_Bubble = "party_particle_bubble";
    static constexpr const char* party_Particle_Caidai = "party_particle_caidai";
    static constexpr const char* party_Particle_Fangk = "party_particle_fangk";
    static constexpr const char* party_Particle_Star = "party_particle_star";
    static constexpr const char* Particle_spa_drag_finished = "particle_spa_drag_finished";
    static constexpr const char* Particle_clinic_drag_finished = "particle_clinic_drag_finished";
    // Differs from the text above by "clip_" alone, and its member begins with a small letter,
    // unlike the other Particle members around it. Mixing up the two still compiles.
    static constexpr const char* particle_clinic_clip_drag_finished =
        "particle_clinic_clip_drag_finished";
    static constexpr const char* Particle_xray_drag_finished = "particle_xray_drag_finished";
    static constexpr const char* Particle_play_shakehead = "particle_play_shakehead";
    static constexpr const char* Particle_play_frog = "particle_play_frog";
    static constexpr const char* Sing_Prompt = "sing_prompt";

    // Popups and things of the map.
    static constexpr const char* DailyGiftCard = "DailyGiftCard";
    static constexpr const char* RateUsPopup = "RateUsPopup";
    static constexpr const char* Map_Bag = "map_shoppingbag";
    static constexpr const char* Map_Gift_Box = "map_gift_box";
    // The one text of the map's three that has capitals and no "map_" in front.
    static constexpr const char* Map_Wedding_Book = "WeddingBookPopup";

    // What is counted of the player's ways.
    static constexpr const char* UB_LuanchTimes = "GameLuanchTimes";
    static constexpr const char* UB_MapEntryCount = "UB_MapEntryCount";
    static constexpr const char* UB_MapFirstEntry = "UB_MapFirstEntry";
    static constexpr const char* UB_FirstPartyInvitationOpen = "UB_FirstPartyInvitationOpen";
    static constexpr const char* UB_FirstPartyInvitationClick = "UB_FirstPartyInvitationClick";
    static constexpr const char* UB_FirstParty = "First_Scene_Entry_PartyDesign_Progrssion";
    static constexpr const char* UB_SecondParty = "First_Scene_Entry_PartyDesign_Progrssion";
    static constexpr const char* UB_HomePromptGuide = "UB_HomePromptGuide";
    static constexpr const char* UB_DoneNumber = "UB_DoneNumber";
    static constexpr const char* UB_EntriesCount = "UB_EntriesCount";
    static constexpr const char* UB_FirstGuideResult = "UB_FirstGuideResult";

    // Begins like the second shader name in FNShader::Set but goes on with "/HSVDiscolor", so it
    // is a name of its own. Setting Transparent_Half there looks for the shorter one.
    static constexpr const char* Shader_Half =
        "CUSTOM/Toon/Transparent (Queue Deferred)/HSVDiscolor";

    // The personal shopper, and the clips of who guides the player there.
    static constexpr const char* Personal_Bag = "personal_bag";
    static constexpr const char* Personal_Select_Image = "personal_select_image";
    static constexpr const char* Personal_First_ShowWin = "personal_first_showwin";
    static constexpr const char* Personal_Character_SelecteEffect =
        "personal_character_selecteeffect";
    static constexpr const char* Personal_Glass_Effect = "personal_glass_effect";
    static constexpr const char* Personal_Headset_Effect = "personal_headset_effect";
    static constexpr const char* Personal_Bag_Effect = "personal_bag_effect";
    static constexpr const char* Personal_Dog_Effect = "personal_dog_effect";
    static constexpr const char* Personal_Wing_Effect = "personal_wing_effect";
    // The guide's clips have short texts without a word for their owner. "standby" is also the
    // text of Wedding_MuShi_Init, so the text alone doesn't tell whose clip is meant.
    static constexpr const char* Guide_Standby = "standby";
    static constexpr const char* Guide_Standby_Right = "standby_right";
    static constexpr const char* Guide_Pose = "pose";
    static constexpr const char* Guide_Sendbag = "sendbag";
    // The text is the last word of the member alone; the same goes for "back" further down.
    static constexpr const char* Guide_Move_Leave = "leave";
    static constexpr const char* Guide_DressEnd_Happy = "happy";
    // The member writes StandBy with a capital B and Guide_Standby doesn't, yet both texts are in
    // small letters.
    static constexpr const char* Guide_StandBy_Pose = "standby_pose";
    static constexpr const char* Guide_StandBy_Pose_Right = "standby_pose_right";
    static constexpr const char* Guide_Unlike = "unlike";
    static constexpr const char* Guide_Move_Back = "back";
    // The three prop texts leave out the member's "Personal", while the two state texts after them
    // keep it.
    static constexpr const char* Personal_Prop01_Wing = "prop01_wing";
    static constexpr const char* Personal_Prop04_Pose01 = "prop04_pose01";
    static constexpr const char* Personal_Prop04_Walk = "prop04_walk";
    static constexpr const char* Personal_DressBtn_State = "personal_dressbtn_state";
    static constexpr const char* Personal_Prop_State = "personal_prop_state";

    // Makeup, covers and contests.
    static constexpr const char* MakeUp_Category = "makeup_category";
    static constexpr const char* MakeUp_Item = "makeup_item";
    // The text begins with the bride, and Spa_Animator is built the same way. The other makeup
    // texts begin with "makeup_".
    static constexpr const char* MakeUp_Animator = "bride_makeup_animator";
    // The word Photo is in the member alone, here and in the next line.
    static constexpr const char* Cover_PhotoStart = "cover_start";
    static constexpr const char* Cover_PhotoResult = "cover_result";
    // This text is the beginning of the one for Contest_Restart_Fail, so the two have to be told
    // apart by the whole text.
    static constexpr const char* Contest_Restart = "contest_restart";
    static constexpr const char* Contest_Restart_Fail = "contest_restart_fail";
    static constexpr const char* Contest_SelectItem = "contest_selectitem";
    static constexpr const char* Contest_Rose = "contest_rose";
    static constexpr const char* Contest_Character_SelecteEffect =
        "contest_character_selecteeffect";
    static constexpr const char* Contest_Effect_Walk = "contest_effect_walk";
    static constexpr const char* Contest_Bar_Effect = "contest_bar_effect";
    static constexpr const char* Contest_Catwalk_Button_One = "contest_catwalk_button_one";
    static constexpr const char* Contest_Catwalk_Button_Double = "contest_catwalk_button_double";
    static constexpr const char* Contest_Catwalk_Button_Camera = "contest_catwalk_button_camera";
    static constexpr const char* Contest_Scene_Popup = "contest_scene_popup";
    static constexpr const char* Contest_Catshow_Guide_Pop = "contest_catshow_guide_pop";
    // The beginning of the texts above and below it, which add "_pop" and "_touch".
    static constexpr const char* Contest_Catshow_Guide = "contest_catshow_guide";
    static constexpr const char* Contest_Catshow_Guide_Touch = "contest_catshow_guide_touch";
    static constexpr const char* Cover_Left_Bag = "cover_left_bag";
    static constexpr const char* Cover_Right_Bag = "cover_right_bag";

    // The cake kitchen and the gown studio.
    static constexpr const char* Cakedesign_Button_Item = "cakedesign_button_item";
    static constexpr const char* Cakedesign_Button_Shape = "cakedesign_button_shape";
    static constexpr const char* Cakedesign_Button_Frosting = "cakedesign_button_frosting";
    static constexpr const char* Cakedesign_Button_Patten = "cakedesign_button_patten";
    static constexpr const char* Cakedesign_Button_Topper = "cakedesign_button_topper";
    static constexpr const char* Cakedesign_Button_Decoration = "cakedesign_button_decoration";
    static constexpr const char* Cakedesign_Button_Ribbon = "cakedesign_button_ribbon";
    // This text and the next have capitals and don't begin with "cakedesign_", unlike the seven
    // button texts above them.
    static constexpr const char* Cakedesign_Bar_Effect = "Bar_Open_Effect";
    static constexpr const char* Cakedesign_Shot = "Cake_Shot";
    static constexpr const char* GownDesign_Category = "gowndesign_category";
    static constexpr const char* GownDesign_Item = "gowndesign_item";
    static constexpr const char* GownDesign_Fabric = "gowndesign_fabric";
    static constexpr const char* GownDesign_Animator_Ctrl = "gowndesign_animator";
    // The member spells Desgin, the text "gowndesign" like its neighbours, so a search for
    // GownDesign passes over this member.
    static constexpr const char* GownDesgin_Corsage = "gowndesign_corsage";
    static constexpr const char* Dress_PlayerDesignItem = "dress_playerdesignitem";
    static constexpr const char* Dress_GotoDesignButton = "dress_gotodesignbutton";

    // The ceremony.
    static constexpr const char* Venue_Item_Perfab = "VenueItemButton";
    static constexpr const char* FlowerGirl_Animator_Ctrl = "wedding_flowergirl_animator";
    // The number stands at the end of the member but before "_animator" in the text. Bride and
    // groom follow the same pattern, with 001 and 002 for both.
    static constexpr const char* Wedding_Bride_Animator_Ctrl_001 = "wedding_bride_001_animator";
    static constexpr const char* Wedding_Bride_Animator_Ctrl_002 = "wedding_bride_002_animator";
    static constexpr const char* Wedding_Groom_Animator_Ctrl_001 = "wedding_groom_001_animator";
    static constexpr const char* Wedding_Groom_Animator_Ctrl_002 = "wedding_groom_002_animator";
    // Nine of the bride's clip texts come again among the groom's. They are separate constants, so
    // when such a clip gets another name for both, both lines have to change.
    static constexpr const char* Wedding_Bride_Anim_WearRing = "wedding_camera014_01daijiezhi";
    static constexpr const char* Wedding_Bride_Anim_Dance = "wedding_dance";
    // The same text as Wedding_GlowerGirl_Camera02. The groom has a text for camera 01 instead,
    // and shares camera 05 with the bride.
    static constexpr const char* Wedding_Bride_Anim_camera02 = "wedding_camera02";
    static constexpr const char* Wedding_Bride_Anim_camera04 = "wedding_camera04";
    static constexpr const char* Wedding_Bride_Anim_camera05 = "wedding_camera05";
    static constexpr const char* Wedding_Bride_Anim_CutCake = "wedding_cutthecake";
    static constexpr const char* Wedding_Bride_Anim_GoToCake = "wedding_gotocake";
    static constexpr const char* Wedding_Bride_Anim_EatCake = "wedding_eatcake";
    // From here on the bride's texts drop the "wedding_" in front, as do the groom's for the same
    // clips.
    static constexpr const char* Wedding_Bride_Anim_Kiss = "kiss";
    static constexpr const char* Wedding_Bride_Anim_Hug = "yongbao";
    static constexpr const char* Wedding_Bride_Anim_TaoJieZhi = "taojiezhi";
    static constexpr const char* Wedding_Groom_Anim_WearRing = "wedding_camera014_01daijiezhi";
    static constexpr const char* Wedding_Groom_Anim_Dance = "wedding_dance";
    static constexpr const char* Wedding_Groom_Anim_camera01 = "wedding_camera01";
    static constexpr const char* Wedding_Groom_Anim_camera05 = "wedding_camera05";
    static constexpr const char* Wedding_Groom_Anim_CutCake = "wedding_cutthecake";
    static constexpr const char* Wedding_Groom_Anim_GoToCake = "wedding_gotocake";
    static constexpr const char* Wedding_Groom_Anim_EatCake = "wedding_eatcake";
    static constexpr const char* Wedding_Groom_Anim_Kiss = "kiss";
    static constexpr const char* Wedding_Groom_Anim_Hug = "yongbao";
    static constexpr const char* Wedding_Groom_Anim_TaoJieZhi = "taojiezhi";
    // Extends the text of the clip above by a number, so this one and the next aren't found by
    // asking for "taojiezhi" exactly.
    static constexpr const char* Wedding_Groom_Anim_TaoJieZhi_001 = "taojiezhi_001";
    static constexpr const char* Wedding_Groom_Anim_TaoJieZhi_002 = "taojiezhi_002";
    // Also the beginning of the text of FlowerGirl_Animator_Ctrl, which adds "_animator".
    static constexpr const char* Wedding_Camera_Girl = "wedding_flowergirl";
    static constexpr const char* Wedding_GlowerGirl_Camera02 = "wedding_camera02";
    static constexpr const char* Wedding_GlowerGirl_Camera03 = "wedding_camera03";
    // The member says Init where the text says "standby", the same text as the guide's.
    static constexpr const char* Wedding_MuShi_Init = "standby";
    static constexpr const char* Wedding_MuShi_TaoJieZhi = "taojiezhi";
    static constexpr const char* Wedding_MuShi_camera05 = "wedding_camera05";
    // Not the text of the bride's and groom's clip, which has "wedding_" in front. For cutting the
    // cake the difference is larger: "cutcake" here, "wedding_cutthecake" there.
    static constexpr const char* Wedding_Tools_EatCake = "eatcake";
    static constexpr const char* Wedding_Tools_CutCake = "cutcake";
    // In both lines the text puts the photo first, then the person, then "animator" without the
    // member's last e.
    static constexpr const char* Animatore_Photo_Groom = "photo_groom_animator";
    static constexpr const char* Animatore_Photo_Bride = "photo_bride_animator";

    // The spa and the hair salon.
    static constexpr const char* Spa_Category = "spa_category";
    static constexpr const char* Spa_Animator = "bride_spa_animator";
    static constexpr const char* Spa_Particle_Face = "particle_spa_face";
    // The text begins with "wedding_", while the spa's animator above has "bride_" in front.
    static constexpr const char* Hairsalon_Animator_Ctrl = "wedding_hairsalon_animator";
    // The text has capitals and no underscores, and its F is a capital where the member has a
    // small one.
    static constexpr const char* HairSalon_findBug = "HairSalonFindBug";
};

}  // namespace game
