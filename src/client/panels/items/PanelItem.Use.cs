/*
 * Handles a click on the use button: onUseClicked looks at the type of the item that setItem
 * stored in data, and sends an event, asks before leading to another window, or asks for a name.
 * Amounts are checked here just for scroll pieces and for the material of an essence; the other
 * cases go ahead without looking at the count.
 */
using dbc;
using runtime.common;

/// <summary>Uses what is shown, or leads to where it can be used.</summary>
public sealed partial class PanelItem
{
    void onUseClicked()
    {
        // Showing a currency doesn't set data, so it can still be null here.
        if (data is not { } item) return;
        switch (item.type)
        {
            case USER_ITEM_TYPE.BATTERY: sys.dispatch(UserEvent.USE_BATTERY, 1); break;
            case USER_ITEM_TYPE.EXP_BOTTLE: ask(texts.goto_modify_powerup_dialog, WINDOW_ID.MODIFY, null); break;
            case USER_ITEM_TYPE.DOUBLE_EXP_CARD: sys.dispatch(UserEvent.USE_EXP_CARD); break;
            case USER_ITEM_TYPE.FREE_UNEQUIP_CARD: sys.dispatch(UserEvent.USE_UNEQUIP_CARD); break;
            case USER_ITEM_TYPE.SCROLL: ask(texts.goto_summon_dialog, WINDOW_ID.SUMMON, item.param); break;
            case USER_ITEM_TYPE.SCROLL_PIECE:
                // With a fusionCount of 50, 49 pieces only bring the prompt, and 50 send the
                // event.
                if (item.count < DBC.scrollPieces[item.param].fusionCount) View.prompt(texts.scroll_piece_not_enough);
                else sys.dispatch(SummonEvent.FUSE_PIECE, item.param);
                break;
            case USER_ITEM_TYPE.RENAME_CARD: askName(texts.plz_input_username, DBC.constants.usernameCharLength, onRename); break;
            case USER_ITEM_TYPE.GUILD_SPEAKER: sys.dispatch(UserEvent.USE_GUILD_SPEAKER); break;
            case USER_ITEM_TYPE.VOUCHER: ask(texts.goto_payment_dialog, WINDOW_ID.PAYMENT, null); break;
            case USER_ITEM_TYPE.TROPHY: View.confirm(texts.goto_profile_dialog, Handler.make(showProfile)); break;
            case USER_ITEM_TYPE.ESSENCE: fuse(item.param); break;
            case USER_ITEM_TYPE.BUFFCARD: sys.dispatch(UserEvent.USE_BUFF_CARD, item.param); break;
            case USER_ITEM_TYPE.GUILD_RENAMER:
                // The leader is checked before the name window opens, so other players get the
                // alert without typing anything.
                if (isGuildLeader) askName(texts.enter_guild_name, DBC.guildConstants.nameLength, onGuildRename);
                else View.alert(texts.guild_rename_official_alert);
                break;
        }
    }

    /// <summary>
    /// Handler.make holds window and param until the question is answered, and leaveFor gets them
    /// then.
    /// </summary>
    static void ask(string question, WINDOW_ID window, object? param) =>
        View.confirm(question, Handler.make(leaveFor, window, param));

    static void leaveFor(WINDOW_ID window, object? param)
    {
        View.close(WINDOW_ID.INVENTORY);
        View.open(window, param);
    }

    void showProfile()
    {
        hide();
        sys.dispatch(UserEvent.QUERY_BRIEF, user.id);
    }

    /// <summary>
    /// False with no guild data, outside a guild, and when no leader is found, since a null id
    /// doesn't equal the player's.
    /// </summary>
    static bool isGuildLeader => Runtime.guild is { inGuild: true } guild && guild.getLeader()?.id == user.id;

    /// <summary>
    /// The limit goes both into the rule that is shown and into the input itself, so the two agree.
    /// </summary>
    static void askName(string title, int limit, Callback<string> rename) => View.open(WINDOW_ID.NAME, new InputData
    {
        title = title, prompt = strutil.param(texts.name_ruler, limit), charLimit = limit, canClose = true, upperType = INPUT_UPPER_TYPE.FIRST, onYes = rename,
    });

    static void onRename(string name) => sys.dispatch(UserEvent.RENAME, name);
    static void onGuildRename(string name) => sys.dispatch(GuildEvent.RENAME, name);

    /// <summary>How it can be made from others.</summary>
    static EssenceFuse? getFuseTemplate(int essence) => DBC.essenceFuses.Values.FirstOrDefault(row => row.category == 1 && row.reward.id == essence);

    void fuse(int essence)
    {
        // An essence that no recipe of category 1 yields ends here, and the panel stays open.
        if (getFuseTemplate(essence) is not { } recipe) return;
        // The material decides, not the essence shown, so its amount comes from Runtime.craft: a
        // recipe that needs 10 prompts at 9 and opens the window at 10.
        if (Runtime.craft.getEssenceCount(recipe.material.id) < recipe.material.count)
            View.prompt(strutil.param(texts.not_enough_currency, DBC.essences[recipe.material.id].name));
        else View.open(WINDOW_ID.ESSENCE_FUSE, recipe.id);
        // Runs after the prompt as well as after the opening.
        hide();
    }
}
