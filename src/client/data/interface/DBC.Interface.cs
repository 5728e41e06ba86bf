using client.data;
using commdef;
using dbc;
using key = dbc.key;

public static partial class DBC
{
    [Table(DBCFiles.WINDOW_TEMPLATE, key.WINDOW_TEMPLATE.ID)]
    public static Dictionary<WINDOW_ID, WindowTemplate> windows = [];
    [Table(DBCFiles.WINDOW_REF, key.WINDOW_REF.ID)]
    public static Dictionary<int, WindowRef> windowRefs = [];
    [Table(DBCFiles.WINDOW_JUMP, key.WINDOW_JUMP.ID)]
    public static Dictionary<int, WindowJump> windowJumps = [];
    [Table(DBCFiles.MOVIE_TEMPLATE, key.MOVIE_TEMPLATE.ID)]
    public static Dictionary<int, MovieTemplate> movies = [];
    [Table(DBCFiles.MAIL_DESC, key.MAIL_DESC.ID)]
    public static Dictionary<int, MailDesc> mailDescs = [];
    [Table(DBCFiles.EMOJI_TEMPLATE, key.EMOJI_TEMPLATE.ID)]
    public static Dictionary<int, EmojiTemplate> emojis = [];
    [Table(DBCFiles.EMOJI_PACKAGE, key.EMOJI_PACKAGE.ID)]
    public static Dictionary<int, EmojiPackage> emojiPackages = [];
    [Table(DBCFiles.GM_COMMAND, key.GM_COMMAND.ID)]
    public static Dictionary<int, GmCommand> cmds = [];
    [Table(DBCFiles.LOADING_COMMON)]
    public static LoadingCommon[] loadingCommons = [];
    [Table(DBCFiles.LOADING_SPECIAL)]
    public static LoadingSpecial[] loadingSpecials = [];
    [Table(DBCFiles.LOADING_TIP)]
    public static LoadingTip[] loadingTips = [];
    [Table(DBCFiles.HELP_CONTENT, key.HELP_CONTENT.ID)]
    public static Dictionary<int, HelpContent> helpContents = [];
    [Table(DBCFiles.KNOWLEDGE_HELP, key.KNOWLEDGE_HELP.ID)]
    public static Dictionary<int, GameHelp> knowledgeHelps = [];
    [Table(DBCFiles.GWAR_HELP, key.GWAR_HELP.ID)]
    public static Dictionary<int, GameHelp> gwarHelps = [];
    [Table(DBCFiles.SIEGE_HELP, key.SIEGE_HELP.ID)]
    public static Dictionary<int, GameHelp> siegeHelps = [];
    [Table(DBCFiles.RTA_HELP, key.RTA_HELP.ID)]
    public static Dictionary<int, GameHelp> rtaHelps = [];
    [Table(DBCFiles.GBOSS_HELP, key.GBOSS_HELP.ID)]
    public static Dictionary<int, GameHelp> gbossHelps = [];
    [Table(DBCFiles.EVENT_HELP, key.EVENT_HELP.ID)]
    public static Dictionary<int, GameHelp> eventHelps = [];
    [Table(DBCFiles.AIARENA_HELP, key.AIARENA_HELP.ID)]
    public static Dictionary<int, GameHelp> aiarenaHelps = [];
    [Table(DBCFiles.CRAFT_HELP, key.CRAFT_HELP.ID)]
    public static Dictionary<int, GameHelp> craftHelps = [];
    [Table(DBCFiles.DIALOG_TEMPLATE, key.DIALOG_TEMPLATE.ID)]
    public static Dictionary<int, DialogTemplate> dialogs = [];
    [Table(DBCFiles.DIALOG_ROLE, key.DIALOG_ROLE.ID)]
    public static Dictionary<int, DialogRole> dialogRoles = [];
    [Table(DBCFiles.DIALOG_CONTENT, key.DIALOG_CONTENT.ID)]
    public static Dictionary<int, List<DialogContent>> dialogContents = [];
    [Table(DBCFiles.GUIDE_TEMPLATE, key.GUIDE_TEMPLATE.ID)]
    public static Dictionary<int, GuideTemplate> guides = [];
    [Table(DBCFiles.GUIDE_STEP, key.GUIDE_STEP.GUIDE_ID)]
    public static Dictionary<int, List<GuideStep>> guideSteps = [];
    [Table(DBCFiles.GUIDE_OBJECTIVE, key.GUIDE_OBJECTIVE.GUIDE_ID)]
    public static Dictionary<int, List<GuideObjective>> guideObjectives = [];
    [Table(DBCFiles.GUIDE_PREVENTION, key.GUIDE_PREVENTION.GUIDE_ID)]
    public static Dictionary<int, List<GuidePrevention>> guidePreventions = [];
    [Table(DBCFiles.CREDITS_TEMPLATE)]
    public static CreditsTemplate[] credits = [];
    [Table(DBCFiles.CONSTANTS)]
    public static dbc.Constants constants = new();
    [Table(DBCFiles.CLIENT_CONSTANTS)]
    public static ClientConstants clientConstants = new();
    [Table(DBCFiles.VERSION_CONSTANTS)]
    public static VersionConstants version = new();
    [Table(DBCFiles.CHAT_CONSTANTS)]
    public static ChatConstants chatConstants = new();

    /// <summary>Help for automatic picks; no table fills it.</summary>
    public static Dictionary<int, GameHelp> autopickHelps = [];

    /// <summary>Gathers the lines of each choice into one entry, so that a dialog is a plain list again.</summary>
    static void _extractDialogBranch()
    {
        var extracted = new Dictionary<int, List<DialogContent>>();
        foreach (var (id, lines) in dialogContents)
        {
            var list = extracted[id] = [];
            Dictionary<int, DialogBranch>? choice = null;
            var previous = 0;
            foreach (var line in lines)
            {
                // A falling number starts the next choice: 1 1 2 | 1 2 are two choices in a row.
                if (line.branchId < previous)
                    choice = null;
                previous = line.branchId;
                if (line.branchId == 0)
                {
                    list.Add(line);
                    continue;
                }
                if (choice == null)
                    list.Add(new() { branches = choice = [] });
                if (!choice.TryGetValue(line.branchId, out var branch))
                    choice[line.branchId] = branch = new(line.branchId);
                branch.list.Add(line);
            }
        }
        dialogContents = extracted;
    }

    static void _checkGuideDialog()
    {
        foreach (var dialog in dialogs.Values)
            if (dialog.condition == DIALOG_TRIGGER_TYPE.DTT_GUIDE)
                find(guides, dialog.param1, DBCFiles.DIALOG_TEMPLATE, dialog.id).prevDialog = dialog.id;
    }
}
