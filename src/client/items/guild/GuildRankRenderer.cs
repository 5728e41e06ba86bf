using runtime.guildquest;

/// <summary>How many points a member has brought by errands.</summary>
public sealed class GuildRankRenderer : ListItem
{
    /// <summary>From this part of the bar on, the number has room in it.</summary>
    public float splitPercent = 0.5f;
    /// <summary>What fills the bar: of all errands, and of one group.</summary>
    public int totalMax = 1, groupMax = 1;

    [Part] Image iconImage;
    [Part] Text nameLabel, valueOuter, valueInner;
    [Part] Progresser bar;

    protected override void onAwake()
    {
        bar.ease = Ease.easeOutCubic;
        bar.onUpdate = split;
    }

    public override void refresh()
    {
        if (data is not GuildQuestContributionVO member) return;
        nameLabel.text = member.member?.name ?? DBC.text.unknow_player;
        iconImage.sprite = member.member is { repMonsterId: >= 1 and var figure } && DBC.monsters.TryGetValue(figure, out var row)
            ? Atlas.chara?.get(row.display) : Config.sprite.transparent;
        int points = member.getPoint();
        valueInner.text = valueOuter.text = strutil.grouped(points);
        bar.update((float)points / (member.referGroupId == 0 ? totalMax : groupMax));
        split(bar.percentage);
    }

    void split(float part) => (valueInner.enabled, valueOuter.enabled) = (part >= splitPercent, part < splitPercent);
}
