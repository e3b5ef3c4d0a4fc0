/*
 * Describes a call of one of the service's own tools by a label, an optional detail and an icon.
 * One table gives icon and detail for each labelled tool, and a second maps further tool names to
 * a label in the first. `describeHarnessTool` resolves such a name, picks the label for the phase
 * in the requested language, and lets the detail function extract a short text from the call's
 * input. That input is untyped, so the detail functions have to cope with missing or odd values.
 */
import { lookUp } from '@/services/parse';
import { getHarnessToolCopy, type HarnessToolCopy } from './harnessTools.copy';
import {
  baseName,
  changeCount,
  clip,
  type Detail,
  fileList,
  firstQuestion,
  host,
  hosts,
  mediaDetail,
  planDetail,
  query,
} from './toolDetails';

/**
 * The names come from the labels in the copy, so the compiler demands a row in
 * `HARNESS_TOOL_SPECS` for each label and rejects a row without one. A new tool needs both.
 */
type LabelledTool = keyof HarnessToolCopy['labels'];
/**
 * The detail is computed per call from its input and the translated detail texts. A spec without
 * one, such as that of `sandbox.wait`, leaves `detail` undefined.
 */
type HarnessToolSpec = [iconName: string, detail?: Detail];

/**
 * Shared by tools that create something with a title. The name steps in if there is no usable
 * title, with a smaller limit of 40 instead of 48.
 */
const titleOrName: Detail = ({ title, name }) => clip(title, 48) ?? clip(name, 40);

/** The icon of each of the service's tools, and what follows its label: for a search, the query. */
const HARNESS_TOOL_SPECS: Record<LabelledTool, HarnessToolSpec> = {
  'skills.load': ['BookOpen', ({ name }) => (typeof name === 'string' ? name : '')],
  'skills.read_resource': [
    'FileText',
    ({ path }) => (typeof path === 'string' ? path.split('/').at(-1) : ''),
  ],
  'skills.run_script': ['Terminal'],
  'skills.author_draft': ['FilePen'],
  'chats.search': ['Search'],
  'chats.read': ['FileText'],
  'notes.append': ['FilePen'],
  'notes.read': ['FileText'],
  'meetings.read_summary': ['FileText'],
  'meetings.read_transcript': ['FileText'],
  'meetings.search': ['Search', query],
  'meetings.query': ['Search', query],
  'meetings.person': ['Users', ({ person }) => clip(person)],
  'meetings.commitments': ['ListChecks', ({ person, meeting }) => clip(person) ?? clip(meeting)],
  'context.read_document': ['FileText'],
  'context.read_many': ['Files'],
  'context.search': ['Search', query],
  'context.list_sources': ['Files'],
  'context.expand': ['FileText', query],
  'context.extract': ['FileText', (input, copy) => clip(input.name) ?? query(input, copy)],
  'context.whats_new': ['FileClock', ({ context }) => clip(context)],
  'context.outline': ['FileText', ({ name }) => clip(name)],
  'media.asset_url': ['Globe'],
  'media.fetch_image': ['Image', ({ name }) => clip(name, 40)],
  'media.generate_image': ['Image', mediaDetail],
  'media.edit_image': ['Image', mediaDetail],
  'media.generate_video': ['Video', mediaDetail],
  'media.generate_music': ['Music', mediaDetail],
  'media.generate_speech': ['Mic', mediaDetail],
  'workspace.preview': ['Image'],
  'workspace.write_files': [
    'FilePlus2',
    ({ files, paths, path }, copy) => fileList(files, copy) ?? fileList(paths, copy) ?? baseName(path),
  ],
  'workspace.edit_file': ['PenLine', ({ path }) => baseName(path)],
  'workspace.read_files': ['FileText', ({ paths }, copy) => fileList(paths, copy)],
  'workspace.list_files': ['Files'],
  'workspace.grep_files': ['Search', ({ pattern }) => clip(pattern, 48)],
  'workspace.run_command': ['Terminal', ({ command }) => clip(command, 60)],
  'workspace.add_web_image': ['Image', ({ page_url, url }) => host(page_url) ?? host(url)],
  'workspace.check_project': ['ShieldCheck'],
  'workspace.complete_checkpoint': ['FileCheck', ({ summary }) => clip(summary)],
  'workspace.export_document': [
    'Download',
    ({ title, format }) => [clip(title, 48), clip(format)?.toUpperCase()].filter(Boolean).join(' · '),
  ],
  'code.run': ['Terminal'],
  'tools.run_code': ['Terminal'],
  'tools.search': ['Search', query],
  'tools.call': ['Wrench', ({ name, tool }) => clip(name, 40) ?? clip(tool, 40)],
  'sandbox.prepare': ['Terminal'],
  'sandbox.exec': ['Terminal', ({ description }) => clip(description)],
  'sandbox.install': ['Terminal'],
  'sandbox.verify': ['Terminal'],
  'sandbox.wait': ['Clock'],
  'sandbox.cancel': ['Terminal'],
  'sandbox.import_attachment': ['FileInput'],
  'ask.questionnaire': ['MessageCircleQuestion', firstQuestion],
  'task.plan': ['ListChecks', planDetail],
  'task.goal': ['ListChecks', ({ goal, content, text }) => clip(goal) ?? clip(content) ?? clip(text)],
  'harness.delegate': ['Users', ({ role, task }) => clip(role, 24) ?? clip(task)],
  'research.web_search': ['Globe', query],
  'research.image_search': ['Image', query],
  'research.read_url': ['Globe', ({ urls }) => hosts(urls)],
  'research.crawl_site': ['Globe', ({ url }) => host(url)],
  'research.digest': ['FileText', query],
  'memory.recall': ['Search', query],
  'memory.update': ['Brain', ({ content }) => clip(content)],
  'memory.forget': ['Brain'],
  'memory.remember': ['Brain', ({ content }) => clip(content)],
  'canvas.read_document': [
    'BookOpen',
    ({ section, whole_document }, copy) => clip(section) ?? (whole_document ? copy.inFull : copy.outline),
  ],
  'canvas.edit_document': [
    'PenLine',
    ({ summary, operations }, copy) => clip(summary) ?? changeCount(operations, copy),
  ],
  'canvas.rewrite_document': ['RefreshCw', ({ reason }) => clip(reason)],
  'canvas.search_document': ['Search', query],
  'sheet.manifest': ['FileSpreadsheet'],
  'sheet.read_region': ['Table', ({ range, sheet }) => clip(range, 24) ?? clip(sheet, 32)],
  'sheet.query': ['FileSpreadsheet', query],
  'sheet.compare': ['FileSpreadsheet'],
  'sheet.export': ['Download', ({ title, format }) => clip(title, 48) ?? clip(format, 12)],
  'sheet.create_file': ['FileSpreadsheet', titleOrName],
  'sheet.consolidate': ['FileSpreadsheet'],
  'jobs.list': ['ListChecks'],
  'jobs.result': ['ListChecks'],
  'jobs.stop': ['ListChecks'],
  'sources.list': ['FolderSearch'],
  'sources.add': ['FolderSearch', ({ url, name }) => host(url) ?? clip(name, 40)],
  'sources.sync_now': ['FolderSearch', ({ name, id }) => clip(name, 40) ?? clip(id, 24)],
  'automations.list': ['Zap'],
  'automations.create_recipe': ['Zap', titleOrName],
  'automations.schedule': ['CalendarDays', ({ title, cron }) => clip(title, 48) ?? clip(cron, 32)],
  'automations.delete': ['Zap'],
  'files.read_spill': ['FileText'],
  'browser.open_session': ['Globe'],
  'browser.navigate': ['Globe', ({ url, page_url, href }) => host(url) ?? host(page_url) ?? host(href)],
  'browser.wait_for': ['Globe', ({ selector, text }) => clip(selector, 40) ?? clip(text, 40)],
  'excel.trace': ['Search'],
  'excel.propose': ['FileSpreadsheet'],
  'excel.propose_structural': ['FileSpreadsheet'],
  'excel.import_rows': ['PenLine', ({ file }) => clip(file, 40)],
  'excel.save_to_context': ['FileSpreadsheet'],
};

/** Tools with the label of another one. They also have its icon and detail, unless `ownSpec` replaces both. */
const EXTRA_TOOL_SPECS: Record<string, [sameLabelAs: LabelledTool, ownSpec?: HarnessToolSpec]> = {
  'workspace.read_url': ['research.read_url', ['Link2', ({ urls, url }) => hosts(urls) ?? hosts(url)]],
  'workspace.validate_project': ['workspace.check_project'],
  'workspace.generate_image': ['media.generate_image'],
  'workspace.generate_music': ['media.generate_music'],
  'workspace.generate_voiceover': ['media.generate_speech'],
  'sandbox.files': ['workspace.list_files'],
  'spreadsheet.query': ['sheet.query'],
  'spreadsheet.compare': ['sheet.compare'],
  'spreadsheet.export': ['sheet.export'],
  'spreadsheet.create_file': ['sheet.create_file'],
  'spreadsheet.consolidate': ['sheet.consolidate'],
  'browser.read_page': ['research.read_url', ['Globe']],
  'excel.outline': ['sheet.manifest'],
  'excel.read': ['sheet.read_region', ['Table', ({ address }) => clip(address, 40)]],
};

/**
 * Own keys count, inherited ones don't: with `in`, a tool called "toString" would pass and then
 * have no label pair to read. As a type guard, it also lets the name index both the labels and the
 * specs.
 */
const isLabelled = (name: string): name is LabelledTool => Object.hasOwn(HARNESS_TOOL_SPECS, name);

/** Undefined if the app has no label for the tool. */
export function describeHarnessTool(
  toolName: string,
  input: Record<string, unknown>,
  phase: 'running' | 'done',
  locale?: string,
) {
  const extra = lookUp(EXTRA_TOOL_SPECS, toolName);
  // A shared label is followed once: "spreadsheet.export" becomes "sheet.export", and a name
  // without an entry stays as it is. The target must therefore be a key of the main table, which
  // `LabelledTool` ensures.
  const name = extra?.[0] ?? toolName;
  // Leaves names such as "GMAIL_SEND_EMAIL" to `describeAppTool`. The check must come before the
  // lookups below, which assume that a row exists.
  if (!isLabelled(name)) return undefined;

  const { labels, details } = getHarnessToolCopy(locale);
  const [running, done] = labels[name];
  // An own spec replaces the whole pair, so icon and detail aren't merged. `browser.read_page` has
  // the label of `research.read_url` but its own `['Globe']`, and thus no detail even if the input
  // has `urls`. `spreadsheet.query` has no own spec and takes the row of `sheet.query`.
  const [iconName, detail] = extra?.[1] ?? HARNESS_TOOL_SPECS[name];
  // There is no label for a failure here; the phase is either running or done. The detail can be
  // undefined or an empty string, for instance "" if `skills.load` gets no name, so callers must
  // treat both as no detail.
  return { label: phase === 'done' ? done : running, detail: detail?.(input, details), iconName };
}
