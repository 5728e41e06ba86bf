/*
 * Fills a pupil's card through SocialTexts, which picks the online or offline label and hides the
 * portrait for an unknown monster id.
 */
using runtime.social;

/// <summary>A pupil to choose.</summary>
public sealed class SocialMenteeRenderer : ChoiceItem
{
    [Part] Image avatarIcon;
    [Part] Text nameLabel, onlineLabel, offlineLabel;

    public override void refresh()
    {
        if (data is not SocialPlayer pupil) return;
        nameLabel.text = strutil.foreign(pupil.name);
        SocialTexts.showPresence(onlineLabel, offlineLabel, pupil);
        SocialTexts.showMonster(avatarIcon, pupil.repMonsterId);
    }
}
