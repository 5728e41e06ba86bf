using System.Globalization;
using runtime.guild;

/// <summary>What a member has done for the guild, with his place among the others.</summary>
public sealed class GuildContributionRenderer : ListItem
{
    [Part] Text rankLabel, nameLabel, scoreLabel, pctLabel;
    [Part] Image rankImage;

    public override void refresh()
    {
        if (data is not MemberContri member)
        {
            showPlace(Convert.ToInt32(data, CultureInfo.InvariantCulture));
            return;
        }
        showPlace(member.place);
        nameLabel.text = Runtime.guild?.getMember(member.userId) is { } known ? $"{strutil.param(DBC.text.lv_n, known.level)} {known.name}" : RecordTexts.none;
        scoreLabel.text = strutil.grouped(member.point);
        pctLabel.text = $"({strutil.precision(member.percent * 100, 1).ToString(CultureInfo.InvariantCulture)}%)";
    }

    /// <summary>The first three have a cup, and their number is not to be seen behind it.</summary>
    void showPlace(int place)
    {
        var sprites = Config.sprite;
        var cup = place switch { 1 => sprites.trophyGold, 2 => sprites.trophySliver, 3 => sprites.trophyCopper, _ => null };
        rankLabel.text = strutil.prezero(place, 2);
        if (cup != null) rankImage.sprite = cup;
        (rankImage.enabled, rankLabel.enabled) = (cup != null, cup == null);
    }
}
