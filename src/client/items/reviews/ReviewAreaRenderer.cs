/*
 * Shows the rating of a monster in one area, either from recent reviews or from the total. refresh
 * writes the name and icon and leaves the rest to updateScore, which decorate also calls when the
 * choice between the two changes. The edit button is offered for the total and opens the editor if
 * a level is high enough.
 */
using System.Globalization;
using runtime.monster;

/// <summary>How players rate a monster for one part of the game.</summary>
public sealed class ReviewAreaRenderer : ListItem
{
    const int stars = 5, whole = 10;

    [Part] Text nameLabel, countLabel, scoreLabel;
    [Part] Image iconImage;
    [Part] DataListVirtual scoreList;
    [Part] Button editBtn;
    [Part] Node scoreGroup, emptyGroup;

    bool isRecent;

    protected override void onAwake() => editBtn.onClick = onEditScore;

    public override void refresh()
    {
        if (data is not MonsterReviewAreaVO area) return;
        nameLabel.text = area.template.name;
        iconImage.sprite = Atlas.getSprite(area.template.icon);
        updateScore();
    }

    void updateScore()
    {
        if (data is not MonsterReviewAreaVO area) return;
        var shown = isRecent ? area.recent : area.total;
        scoreGroup.active = shown.count > 0;
        emptyGroup.active = shown.count == 0;
        editBtn.node.active = !isRecent;
        countLabel.text = strutil.param(DBC.text.in_brackets, strutil.param(DBC.text.n_count_reviews, shown.count));
        // Scores are kept in tenths: 37 reads 3.7. Without the cast, whole numbers would be
        // divided and give 3.
        scoreLabel.text = (shown.score / (float)whole).ToString("F1", CultureInfo.InvariantCulture);
        // A score of 37 fills the stars with 10, 10, 10, 7 and 0.
        scoreList.fill([.. getScoreStars(shown.score).Cast<object>()]);
    }

    /// <summary>In tenths of each star.</summary>
    public static int[] getScoreStars(int score) => [.. Enumerable.Range(0, stars).Select(star => Math.Clamp(score - whole * star, 0, whole))];

    public override void decorate(string decorater, int value)
    {
        if (decorater != ITEM_DECORATER.STATUS) return;
        // Zero picks the recent reviews and other values the total.
        isRecent = value == 0;
        updateScore();
    }

    /// <summary>Those who have not seen much yet have to wait with their judgement.</summary>
    void onEditScore()
    {
        if (data is not MonsterReviewAreaVO area) return;
        var rules = DBC.reviewConstants;
        // One of the two levels is enough. Without such a monster the comparison with null is
        // false, so the player's level decides.
        if (Runtime.user.level >= rules.submitPlayerLevel || Runtime.monster.getBest(area.monsterId, null)?.level >= rules.submitMonsterLevel)
            sys.dispatch(MonsterEvent.OPEN_EDIT_REVIEW, area);
        else View.open(WINDOW_ID.ALERT, strutil.param(DBC.text.review_level_limit, rules.submitPlayerLevel, rules.submitMonsterLevel));
    }
}
