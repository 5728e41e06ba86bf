using protocol;

namespace server.game;

/// <summary>
/// The state of each feature that a login brings, here of those without rules of their own. The order matters: monsters look
/// for their runes when they arrive, loot for both, and everything of a guild for the guild. A feature that is not named here
/// comes after all others.
/// </summary>
static class InitialStates
{
    public static readonly Message[] empty =
    [
        pb_user.S_INIT.DefaultInstance, pb_maintain.S_INIT.DefaultInstance,
        pb_rune.S_INIT.DefaultInstance, pb_relic.S_INIT.DefaultInstance, pb_monster.S_INIT.DefaultInstance,
        pb_summon.S_INIT.DefaultInstance, pb_craft.S_INIT.DefaultInstance, pb_loot.S_INIT.DefaultInstance,
        pb_guild.S_INIT.DefaultInstance, pb_shop.S_INIT.DefaultInstance, pb_payment.S_INIT.DefaultInstance,
        pb_scenario.S_INIT.DefaultInstance, pb_dungeon.S_INIT.DefaultInstance, pb_attrgeon.S_INIT.DefaultInstance,
        pb_religeon.S_INIT.DefaultInstance, pb_tower.S_INIT.DefaultInstance, pb_raid.S_INIT.DefaultInstance, pb_rift.S_INIT.DefaultInstance,
        pb_train.S_INIT.DefaultInstance, pb_continuous.S_INIT.DefaultInstance, pb_battle.S_INIT.DefaultInstance,
        pb_arena.S_INIT.DefaultInstance, pb_aiarena.S_INIT.DefaultInstance,
        pb_rta.S_INIT.DefaultInstance, pb_rtawatch.S_INIT.DefaultInstance, pb_rtalobby.S_INIT.DefaultInstance,
        pb_guildwar.S_INIT.DefaultInstance, pb_siege.S_INIT.DefaultInstance, pb_guildboss.S_INIT.DefaultInstance, pb_guildquest.S_INIT.DefaultInstance,
        pb_social.S_INIT.DefaultInstance, pb_chat.S_INIT.DefaultInstance, pb_mail.S_INIT.DefaultInstance,
        pb_welfare.S_INIT.DefaultInstance, pb_reward.S_INIT.DefaultInstance, pb_quest.S_INIT.DefaultInstance,
        pb_loopevent.S_INIT.DefaultInstance, pb_flashevent.S_INIT.DefaultInstance, pb_festival.S_INIT.DefaultInstance,
        pb_newbie.S_INIT.DefaultInstance, pb_addiction.S_INIT.DefaultInstance, pb_ai.S_INIT.DefaultInstance, pb_notice.S_INIT.DefaultInstance,
    ];
}
