/*
 * Builds a set of shared, read-only animation records, each pairing a clip name with a sound name
 * and a wrap mode. The records are made when a CharacterClips object is constructed, and the
 * scenes' tables can then hand out the same pointers again and again. As a record is known by its
 * address, pointers have to come from the same set to compare equal: a second CharacterClips
 * constructed from scratch has equal contents at other addresses, while a copy shares the records
 * of its source.
 */
#pragma once

#include "game/data/FNAnimationData.h"

namespace game {

// The clips of the characters that the scenes' tables choose from.
struct CharacterClips {
    // The sound is part of the record, so whoever plays the clip finds both together. Sounds
    // aren't unique to a clip: "2.01" belongs to this pose and to the three hit clips as well.
    const AnimationPtr CA_Basic_Pose_01 = Make("pose01", "2.01", FNWrapMode::Once);
    const AnimationPtr CA_Basic_Pose_02 = Make("pose02", "2.02", FNWrapMode::Once);
    const AnimationPtr CA_Basic_Pose_03 = Make("pose03", "2.03", FNWrapMode::Once);
    const AnimationPtr CA_Basic_Pose_04 = Make("pose04", "2.04", FNWrapMode::Once);
    // An empty sound name marks a clip that plays silently.
    const AnimationPtr CA_Basic_Standby = Make("com_standby", "", FNWrapMode::Once);
    const AnimationPtr CA_Basic_Standby_01 = Make("standby_01", "", FNWrapMode::Once);
    const AnimationPtr CA_Basic_Standby_02 = Make("standby_02", "2.08", FNWrapMode::Once);
    const AnimationPtr CA_Hit_Head = Make("hit_head", "2.01", FNWrapMode::Once);
    const AnimationPtr CA_Hit_Foot_L = Make("hit_foot_l", "2.01", FNWrapMode::Once);
    const AnimationPtr CA_Hit_Foot_R = Make("hit_foot_r", "2.01", FNWrapMode::Once);
    const AnimationPtr CA_Touch = Make("touch", "2.02", FNWrapMode::Once);
    const AnimationPtr CA_Walk = Make("walk", "", FNWrapMode::Loop);
    const AnimationPtr CA_Walk_Wan = Make("walk_wan", "", FNWrapMode::Loop);
    const AnimationPtr CA_Walk_Ti = Make("walk_ti", "", FNWrapMode::Loop);
    // Holds its last frame, so the eyes remain closed until another clip is played.
    // CA_Spa_CloseEyes uses the same clip with Once and so doesn't ask for that hold.
    const AnimationPtr CA_Makeup_face_closeeyes =
        Make("face_closeeyes", "", FNWrapMode::ClampForever);
    const AnimationPtr CA_Makeup_face_happysee = Make("face_happysee", "2.47", FNWrapMode::Once);
    const AnimationPtr CA_Makeup_face_hi = Make("face_hi", "2.42", FNWrapMode::Once);
    const AnimationPtr CA_Makeup_face_lianhui = Make("face_lianhui", "", FNWrapMode::Once);
    const AnimationPtr CA_Makeup_face_look = Make("face_look", "2.46", FNWrapMode::Once);
    const AnimationPtr CA_Makeup_face_openeyes = Make("face_openeyes", "", FNWrapMode::Once);
    const AnimationPtr CA_Makeup_face_pain = Make("face_pain", "", FNWrapMode::Once);
    const AnimationPtr CA_Makeup_face_perfume = Make("face_perfume", "", FNWrapMode::Once);
    const AnimationPtr CA_Makeup_face_standby = Make("face_standby", "", FNWrapMode::Once);
    // The same clip as the record above, but repeating. The wrap mode is fixed in a record, so
    // playing one clip in two ways takes two records.
    const AnimationPtr CA_Makeup_face_standby_loop = Make("face_standby", "", FNWrapMode::Loop);
    const AnimationPtr CA_Makeup_face_stay = Make("face_stay", "", FNWrapMode::ClampForever);
    const AnimationPtr CA_CS_Pose = Make("photography", "", FNWrapMode::Once);
    const AnimationPtr CA_Salon_Smile = Make("salon_smell", "2.24", FNWrapMode::Once);
    const AnimationPtr CA_Salon_Standby = Make("salon_standby01", "", FNWrapMode::Once);
    // Differs from CA_Salon_Standby in the wrap mode alone; choosing the wrong one of the two
    // changes whether the clip comes to an end.
    const AnimationPtr CA_Salon_Standby_loop = Make("salon_standby01", "", FNWrapMode::Loop);
    const AnimationPtr CA_Salon_Win = Make("salon_win", "2.25", FNWrapMode::Once);
    const AnimationPtr CA_Salon_Zhaojingzi = Make("salon_mirror", "2.27", FNWrapMode::Once);
    const AnimationPtr CA_Salon_Zhayanjing = Make("salon_jingzhi", "", FNWrapMode::Once);
    const AnimationPtr CA_Cover_Left = Make("cover_l", "", FNWrapMode::Loop);
    const AnimationPtr CA_Cover_Right = Make("cover", "", FNWrapMode::Loop);
    const AnimationPtr CA_FlowerGirl_StandBy = Make("standby", "", FNWrapMode::Once);
    const AnimationPtr CA_FlowerGirl_Pose3 = Make("pose_03", "2.33", FNWrapMode::Once);
    const AnimationPtr CA_FlowerGirl_Pose4 = Make("pose_04", "2.34", FNWrapMode::Once);
    const AnimationPtr CA_GownDesign_Pose3 = Make("du_pose03", "2.08", FNWrapMode::Once);
    const AnimationPtr CA_GownDesign_Pose4 = Make("du_pose04", "2.09", FNWrapMode::Once);
    const AnimationPtr CA_GownDesign_Sleeve = Make("du_sleeve", "2.11", FNWrapMode::Once);
    // Has the same contents as CA_Basic_Standby but is a record of its own, so a comparison of the
    // two pointers finds them different.
    const AnimationPtr CA_GownDesign_StandBy = Make("com_standby", "", FNWrapMode::Once);
    const AnimationPtr CA_GownDesign_StandBy02 = Make("com_standby02", "", FNWrapMode::Once);
    const AnimationPtr CA_GownDesign_Height = Make("height", "2.02", FNWrapMode::Once);
    const AnimationPtr CA_GownDesign_Top = Make("du_jacket", "2.04", FNWrapMode::Once);
    const AnimationPtr CA_GownDesign_Bottom = Make("du_bottoms", "2.05", FNWrapMode::Once);
    const AnimationPtr CA_GownDesign_Bumanyi = Make("du_bumanyi", "2.10", FNWrapMode::Once);
    const AnimationPtr CA_GownDesign_Zhanbi = Make("du_zhanbi", "2.03", FNWrapMode::Once);
    const AnimationPtr CA_Groom_Dress_Standby = Make("standby", "", FNWrapMode::Once);
    const AnimationPtr CA_Groom_Dress_Pose_02 = Make("pose2", "", FNWrapMode::Once);
    const AnimationPtr CA_Photo_01 = Make("photo_camera01", "2.15", FNWrapMode::Once);
    const AnimationPtr CA_Photo_02 = Make("photo_camera02", "2.16", FNWrapMode::Once);
    const AnimationPtr CA_Photo_03 = Make("photo_camera03", "2.17", FNWrapMode::Once);
    const AnimationPtr CA_Photo_StandBy = Make("photo_standby", "", FNWrapMode::Once);
    // The Spa records repeat clips of the CA_Makeup_face group at separate addresses. A scene that
    // compares the current clip with a record has to use the one it handed out.
    const AnimationPtr CA_Spa_Standby = Make("face_standby", "", FNWrapMode::Once);
    const AnimationPtr CA_Spa_CloseEyes = Make("face_closeeyes", "", FNWrapMode::Once);
    const AnimationPtr CA_Spa_Openeyes = Make("face_openeyes", "", FNWrapMode::Once);
    const AnimationPtr CA_Spa_Standby_Loop = Make("face_standby", "", FNWrapMode::Loop);
    const AnimationPtr CA_Face_Happysee = Make("face_happysee", "2.47", FNWrapMode::Once);
    const AnimationPtr CA_Face_Hi = Make("face_hi", "2.42", FNWrapMode::Once);
    const AnimationPtr CA_Face_Look = Make("face_look", "2.46", FNWrapMode::Once);
    // Carries the sound "2.44", whereas CA_Makeup_face_pain plays the same clip silently.
    // CA_Face_Perfume and CA_Makeup_face_perfume differ in the same way, with "2.43".
    const AnimationPtr CA_Face_Pain = Make("face_pain", "2.44", FNWrapMode::Once);
    const AnimationPtr CA_Face_Perfume = Make("face_perfume", "2.43", FNWrapMode::Once);
    const AnimationPtr CA_Coverpage_Standby = Make("cover_standby", "", FNWrapMode::Once);
    const AnimationPtr CA_Coverpage_Kiss = Make("cover_kiss", "", FNWrapMode::Once);

private:
    // Each call allocates a new record and never looks for an equal one. The pointer is to a const
    // record because its holders share it, and a change made for one would show for all. Neither
    // text may be null, since both are copied into strings; pass an empty one for no sound. The
    // members above can use this function although it is declared below them, as their
    // initializers are compiled once the class is complete.
    static AnimationPtr Make(const char* clip, const char* sound, FNWrapMode mode) {
        return std::make_shared<const FNAnimationData>(FNAnimationData{clip, sound, mode});
    }
};

}  // namespace game
