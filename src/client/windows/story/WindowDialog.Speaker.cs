/*
 * Draws one line of a dialog: it chooses the black or the normal group, writes the text, and sets
 * name, picture and left edge for the speaker. Each line lowers isTextShowed and starts a short
 * timer that raises it again; onTouched moves on only while it is raised.
 */
using dbc;

/// <summary>Who speaks, and how it looks.</summary>
public sealed partial class WindowDialog
{
    const double readingTime = 0.2;

    [Part] Box dialogGroup, normalGroup, blackGroup, nameObj, avatarObj, portraitObj, speakRect;
    [Part] Text noanimationText, blackText, nameLabel;
    [Part] Image avatarIcon, portraitIcon;

    /// <summary>Where the speech begins, beside the picture of the speaker.</summary>
    public float portraitLeft, avatarLeft, noheadLeft;

    bool isTextShowed;
    int textTimer;

    void displayContent(DialogContent line)
    {
        bool black = line.typewriter == DIALOG_TYPEWRITER.BLACKSCREEN;
        dialogGroup.active = true;
        normalGroup.active = !black;
        blackGroup.active = black;
        isTextShowed = false;
        // A timer left from the line before would raise the flag too early for this one.
        clear(textTimer);
        textTimer = invoke(readingTime, onTextShowed);
        (black ? blackText : noanimationText).text = strutil.format(line.content);
        // An unknown role gives null, which hides the name and both pictures.
        showSpeaker(DBC.dialogRoles.GetValueOrDefault(line.roleId));
    }

    void onTextShowed() => isTextShowed = true;

    void showSpeaker(DialogRole? role)
    {
        // Both are false without a role, so the speech then begins at noheadLeft.
        bool portrait = role is { isPortrait: true }, avatar = role is { isPortrait: false };
        nameObj.active = role != null;
        avatarObj.active = avatar;
        portraitObj.active = portrait;
        speakRect.offsetMin = speakRect.offsetMin with { X = portrait ? portraitLeft : avatar ? avatarLeft : noheadLeft };
        if (role == null) return;
        nameLabel.text = role.name;
        var (picture, atlas) = portrait ? (portraitIcon, Atlas.portrait) : (avatarIcon, Atlas.chara);
        picture.sprite = atlas?.get(role.display);
    }
}
