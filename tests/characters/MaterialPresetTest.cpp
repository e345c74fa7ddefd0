/*
 * Loads a text file of material presets together with an object that has two renderers, and checks
 * which materials the renderers get. The file mixes good lines with broken ones, so the test also
 * covers the messages for those and the values that stand in for unreadable fields. At the end
 * each material is written back to text and compared with its line.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "characters/materials/FenuMaterialDataReader.h"
#include "characters/materials/FenuSolmereMaterialData.h"
#include "characters/materials/FenuSolmereMaterialReader.h"
#include "engine/Engine.h"
#include "engine/render/MeshRenderer.h"
#include "engine/routine/FrameLoop.h"
#include "game/utilities/FNLoad.h"
#include "support/ConsoleLines.h"
#include "support/ContentFolder.h"
#include "support/Folders.h"

using namespace game;

TEST(MaterialPresets, ReachTheMaterialsInTheOrderOfTheirFile) {
    ContentFolder content;
    // The first veil line wins over the later one. For lace, 300 is no valid color value and oops
    // is no number; the cases below expect 0 for both. The last preset has no renderer left to go
    // to.
    content.Add("looks.txt",
                "veil|2,255,255,255,128,0.5,0,0.3,0,0,0,255,Input_Selection,3\r\n"
                "\n"
                "short|1,1,1,1,1,0,0,0,0,0,0,0,x\n"
                "no preset\n"
                "veil|0,1,1,1,1,0,0,0,0,0,0,0,x,0\n"
                "lace|1,300,20,30,255,0.25,1,0.5,9,8,7,255,Input_Selection,oops\n"
                "spare|0,0,0,0,0,0,0,0,0,0,0,0,,0");
    content.Add("Gown.template.json", R"({
        "components": [{"type": "FenuSolmereMaterialReader", "data": "looks",
                        "renderers": ["Veil", "Lace"]}],
        "children": [{"name": "Veil", "components": [{"type": "MeshRenderer"}]},
                     {"name": "Lace", "components": [{"type": "MeshRenderer"}]}]})");
    EngineOptions options;
    options.contentFolders = {content.path, projectFolder + "/content/*"};
    Engine engine(options);
    Types::Add<FenuSolmereMaterialReader>();
    // Made before the object is loaded, so that it catches the messages from reading the presets.
    ConsoleLines console;
    const Ref<SceneObject> gown = FNLoad::LoadSceneObject("Gown", nullptr, true);
    FrameLoop::Step(0.1, false);

    EXPECT_TRUE(console.Have("line 2 read failed."));
    EXPECT_TRUE(console.Have("can't parse key/value pair !"));
    EXPECT_TRUE(console.Have("key [veil] is duplicate !"));
    const auto renderers = gown->GetComponentsInChildren<MeshRenderer>();
    // The first number of a line is the blend mode, which decides keyword and queue: 2 goes with
    // _ALPHABLEND_ON and 3000, 1 with _ALPHATEST_ON and 2450.
    const struct {
        const char *name, *line, *keyword;
        int queue;
    } cases[] = {
        {"veil", "2,255,255,255,128,0.5,0,0.3,0,0,0,255,Input_Selection,3", "_ALPHABLEND_ON", 3000},
        {"lace", "1,0,20,30,255,0.25,1,0.5,9,8,7,255,Input_Selection,0", "_ALPHATEST_ON", 2450},
    };
    for (std::size_t i = 0; i < std::size(cases); ++i) {
        const auto material = renderers[i]->GetSharedMaterial();
        EXPECT_EQ(material->GetName(), cases[i].name);
        EXPECT_EQ(material->GetQueue(), cases[i].queue);
        EXPECT_THAT(material->GetKeywords(), testing::ElementsAre(cases[i].keyword));
        FenuSolmereMaterialData read;
        read.ReadProperties(*material);
        // The mode itself isn't among what a preset changes.
        read.blendMode = static_cast<BlendMode>(cases[i].line[0] - '0');
        EXPECT_EQ(read.WriteToString(), cases[i].line);
    }
}
