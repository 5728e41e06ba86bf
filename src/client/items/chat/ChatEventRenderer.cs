using pb_chat;
using runtime.chat;

/// <summary>Something great that a player has done, with a link to it.</summary>
public sealed class ChatEventRenderer : ChatBaseRenderer
{
    [Part] Text leftLabel;
    [Part] Image centerIcon;
    /// <summary>The ticker has none: there the first text holds the whole sentence, so that a long one loses its end.</summary>
    [Part] readonly Text? centerLabel = null, rightLabel = null;
    [Part] readonly Button? linkBtn = null;

    WorldNotify? _data;

    protected override void onAwake() => linkBtn?.onClick = onClick;

    /// <summary>The text marks its link: "{0} has won [{1}] today". Without such a mark there is nothing to look at.</summary>
    public void setData(WorldNotify notify, bool isHistory, long time)
    {
        _data = notify;
        showIcon(notify);
        string[] values = [notify.userName, .. notify.parameters.Select(static value => value.ToString())];
        string text = DBC.getDefname(DEFNAMES.WORLD_NOTIFY, notify.type);
        // What stands in the names makes no link.
        string[] parts = text.Split('[', ']') is [_, _, _] linked ? linked : [text, "", ""];
        var (left, center, right) = (fill(parts[0]), strutil.format(fill(parts[1])), fill(parts[2]));
        leftLabel.color = isHistory ? Config.color.chatHistory : Config.color.chatWorldNotify;
        if (linkBtn == null || centerLabel == null || rightLabel == null)
        {
            leftLabel.text = left + center + right;
            return;
        }
        (left, right) = (left.Trim(), right.Trim());
        // A comma or full stop stands close to the word before it.
        if (right != "" && char.IsPunctuation(right[0])) (center, right) = (center + right[0], right[1..].TrimStart());
        linkBtn.node.active = center != "";
        centerLabel.text = center;
        rightLabel.color = leftLabel.color;
        if (isHistory) right = aged(right, time);
        (leftLabel.text, rightLabel.text) = Setting.device.isArabic ? (right, left) : (left, right);

        string fill(string part) => part == "" ? "" : strutil.paramList(part, values);
    }

    void showIcon(WorldNotify notify)
    {
        centerIcon.gradient = null;
        foreach (var value in notify.parameters)
        {
            if (value.trophy != null) centerIcon.sprite = Atlas.trophy?.get(value.trophy.template.icon);
            else if (value.monster != null) centerIcon.sprite = Config.sprite.getSchoolIcon(value.monster.template.school);
            else if (value.rune != null) RuneSymbol.showSign(centerIcon, value.rune.template.display, value.rune.quality);
        }
        if (notify.type == USER_EVENT.UE_TOWER_CLEAR_NORMAL) centerIcon.sprite = Config.sprite.siegeTowerBlue;
        if (notify.type == USER_EVENT.UE_TOWER_CLEAR_HARD) centerIcon.sprite = Config.sprite.siegeTowerYellow;
    }

    void onClick()
    {
        if (_data?.parameters is not [var first, ..] values) return;
        int star = values.ElementAtOrDefault(1)?.value ?? 0;
        switch (_data.type)
        {
            case USER_EVENT.UE_SUMMON_NAT5: sys.dispatch(ChatEvent.SHOW_MONSTER_TEMPLATE, first.monster); break;
            case USER_EVENT.UE_MONSTER_EVOLVE: sys.dispatch(ChatEvent.SHOW_MONSTER, first.monster, star, 0); break;
            case USER_EVENT.UE_TALENT_EVOLVE: sys.dispatch(ChatEvent.SHOW_MONSTER, first.monster, star, star); break;
            case USER_EVENT.UE_RUNE_POWERUP_MAX: sys.dispatch(ChatEvent.SHOW_RUNE, first.rune); break;
            case USER_EVENT.UE_ACHIEVE_TROPHY: sys.dispatch(ChatEvent.SHOW_TROPHY, first.trophy); break;
        }
    }
}
