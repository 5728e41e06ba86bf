/*
 * Shows something shared by a player, with a caption, an optional icon and a link. setData keeps
 * the Shared and fills the parts; iconOf, caption and onClickLink each choose by its class, so a
 * new kind of share needs a look at all three. The click works on the share that was set last.
 */
using pb_chat;
using runtime.chat;

/// <summary>Something that a player shows to others, with a link to it.</summary>
public sealed class ChatShareRenderer : ChatBaseRenderer
{
    [Part] Text nameLabel, contentLabel, infoLabel;
    [Part] Button linkBtn;
    [Part] readonly Image? iconImage = null;

    Shared? _data;

    protected override void onAwake()
    {
        linkBtn.onClick = onClickLink;
        // showSpeaker gets an object made for the click from the user id and name, with empty
        // words, or null while nothing has been set.
        EventTriggerListener.Get(nameLabel).onClick = () => showSpeaker(_data == null ? null : new(_data.userId, _data.userName, ""));
    }

    public void setData(Shared share, bool isHistory, long time)
    {
        _data = share;
        face(share);
        iconImage?.sprite = iconOf(share);
        nameLabel.text = nameOf(share);
        infoLabel.text = caption(share);
        nameLabel.color = contentLabel.color = isHistory ? Config.color.chatHistory : Config.color.chatWorldNotify;
        // The age is added before sensitive_replace, so the replacement runs over the whole line.
        contentLabel.text = strutil.sensitive_replace(isHistory ? aged(share.content, time) : share.content);
    }

    /// <summary>
    /// Kinds not listed, SharedLobby among them, get the arena icon. If an atlas is null, the
    /// sprite becomes null too.
    /// </summary>
    static Sprite? iconOf(Shared share) => share switch
    {
        SharedDefense => Art.find("defence"),
        SharedReplay => Art.find("replay"),
        SharedMonster { monster: var monster } => Atlas.chara?.get(monster.template.display),
        SharedRune { rune: var rune } => Atlas.rune?.get(rune.icon),
        SharedRelic { relic: var relic } => Atlas.relic?.get(relic.template.icon),
        _ => Art.find("menu_arena"),
    };

    /// <summary>
    /// The two arena types must stand before the plain SharedDefense, which takes every other type
    /// as a guild defence. What is left at the end reads as a lobby.
    /// </summary>
    static string caption(Shared share)
    {
        var text = DBC.text;
        return share switch
        {
            SharedDefense { type: DEFENSE_SHARE_TYPE.DST_ARENA } => text.shared_arena_defense,
            SharedDefense { type: DEFENSE_SHARE_TYPE.DST_AIARENA } => text.shared_aiarena_defense,
            SharedDefense => text.shared_guild_defense,
            SharedReplay replay => strutil.param(text.shared_xx_replay, DBC.getDefname(DEFNAMES.BATTLE_TYPE, replay.type)),
            SharedMonster { monster: var monster } => strutil.param(text.shared_xx_monster, monster.name, DBC.getDefname(DEFNAMES.SCHOOL_TYPE, monster.template.school)),
            SharedRune { rune: var rune } => strutil.param(text.shared_xx_rune, rune.name),
            SharedRelic { relic: var relic } => strutil.param(text.shared_xx_relic, relic.template.name),
            _ => text.shared_lobby,
        };
    }

    void onClickLink()
    {
        switch (_data)
        {
            // A defence without a time counts as expired, like one whose time is over. This case
            // has to come before the next, which would open any defence.
            case SharedDefense { avaiableTime: null or { expired: true } }: View.prompt(DBC.text.shared_defense_expired); break;
            case SharedDefense: View.open(WINDOW_ID.DEFTEST, _data); break;
            case SharedReplay: View.open(WINDOW_ID.REPLAY, _data); break;
            // Its values depend on what its owner has researched.
            case SharedMonster monster: sys.dispatch(UserEvent.QUERY_TECH, monster.userId, Handler.make(static shown => View.open(WINDOW_ID.MONSTER_DETAIL, shown), monster)); break;
            case SharedLobby lobby: sys.dispatch(RTALobbyEvent.SEARCH, lobby.lobbyId); break;
            case SharedRune { rune: var rune }: View.open(WINDOW_ID.RUNE, rune); break;
            case SharedRelic { relic: var relic }: View.open(WINDOW_ID.RELIC, relic); break;
        }
    }
}
