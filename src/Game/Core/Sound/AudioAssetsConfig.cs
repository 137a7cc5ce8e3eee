/*
 * Holds the asset names that callers hand to SoundManager, which looks them up in the "sound"
 * bundle. SoundManager.Init replaces the default instance with the one loaded from the "config"
 * bundle, or with an empty one when that is missing.
 */
namespace QuayMeadow.Game;

/// <summary>Which sound is played for what.</summary>
public sealed class AudioAssetsConfig
{
    /// <summary>
    /// Names start out empty rather than null; SoundManager plays nothing for an empty name, so an
    /// entry left unset is silent.
    /// </summary>
    public string crops = "", build_building = "", general_confirm = "", item_finish = "", claim_item = "", cant_use = "", layout_open_close = "",
        gold_reward = "", task_finish_appear = "", item_melt = "", poultry_yard_claim = "", bomb_start = "", bomb_explode = "", gem_cost = "",
        mine1 = "", mine1_b = "", mine2 = "", mine3 = "", mine5 = "", mine_item_out = "", click_chest = "", rank_up = "",
        cameraPhotoFocus = "", cameraTakePhoto = "";

    // rewards
    public string piggy_bank = "", wheel_peg = "", wheel_stop = "", clover_house = "", pond_splash = "", pond_pearl = "", lantern_up = "";

    // games
    public string gun_shoot = "", bow_shoot = "", ember_throw = "", target_hit = "", ember_hit = "", target_fall = "", answer_right = "", answer_wrong = "",
        tile_turn = "", tiles_agree = "", pipe_turn = "", water_runs = "", mirror_turn = "", light_arrives = "", stone_turn = "", stone_sink = "",
        mural_lift = "", mural_lay = "", mural_right = "", mural_whole = "", mole_up = "", mole_hit = "", mole_wrong = "", mole_tick = "",
        brush = "", brush_stroke = "";
}
